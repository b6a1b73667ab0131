using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// What the cameras show together, before the interface is laid over it. One sample a pixel and a filter for the edges cost a machine
/// without a graphics card half of what several samples do.
/// </summary>
sealed class ScreenPicture(Stage stage, Screen screen) : IDisposable
{
    readonly Material plain = new("Plain", Shader.Smooth), edges = new("Edges", Shader.Smooth);
    RenderTexture? texture;
    Vector2 jolt;

    public bool IsSmooth { get; set; } = true;

    /// <summary>Whether a camera has drawn in this frame.</summary>
    public bool HasContent { get; private set; }

    /// <summary>Whether anything solid was drawn in this frame: the rest is smooth by itself.</summary>
    public bool HasEdges { get; set; }

    public void Begin() => HasContent = HasEdges = false;

    /// <summary>Draws into it from now on, over what never moves where that is given.</summary>
    public void DrawInto(StillPicture? still)
    {
        if (texture is null || (texture.Width, texture.Height) != (screen.Width, screen.Height))
        {
            texture?.Dispose();
            texture = new RenderTexture("Screen", screen.Width, screen.Height) { Mipmaps = false, HasDepth = true };
            (plain.MainTexture, edges.MainTexture) = (texture, texture);
            edges.SetKeyword("EDGES", true);
        }
        if (still is not null)
            texture.CopyFrom(still.Texture);
        texture.DrawInto();
        HasContent = true;
    }

    /// <summary>Brings it to the screen, which is drawn on from now on.</summary>
    public void Show(Painter painter)
    {
        Gl.UseScreen();
        Rlgl.Viewport(0, 0, screen.Width, screen.Height);
        if (!HasContent)
        {
            Painter.Clear(Color.Black);
            return;
        }
        if (!(IsSmooth && HasEdges) && stage.Jolt == Vector2.Zero)
        {
            texture!.CopyToScreen();
            return;
        }
        if (jolt != stage.Jolt)
        {
            jolt = stage.Jolt;
            foreach (var part in (ReadOnlySpan<Material>)[plain, edges])
            {
                part.SetKeyword("JOLTED", jolt != Vector2.Zero);
                part.Set("_Jolt", new Vector4(jolt * screen.Height, 0, 0));
            }
        }
        Painter.Clear(Color.Black, keepsColors: true);
        Rlgl.EnableDepthTest();
        painter.DrawFlat(plain, 0.2f);
        painter.DrawFlat(edges, 0.6f);
        Rlgl.DisableDepthTest();
    }

    public void Dispose() => texture?.Dispose();
}
