using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>What the cameras show together, before the interface is laid over it.</summary>
sealed class ScreenPicture(Stage stage, Screen screen) : IDisposable
{
    readonly Material moved = new("Jolted", Shader.Jolted);
    RenderTexture? texture;

    /// <summary>Whether a camera has drawn in this frame.</summary>
    public bool HasContent { get; private set; }

    public RenderTexture Texture => texture!;

    public void Begin() => HasContent = false;

    /// <summary>Draws into it from now on, over what never moves where that is given.</summary>
    public void DrawInto(StillPicture? still)
    {
        if (texture is null || (texture.Width, texture.Height) != (screen.Width, screen.Height))
        {
            texture?.Dispose();
            moved.MainTexture = texture = new RenderTexture("Screen", screen.Width, screen.Height)
            {
                Mipmaps = false, HasDepth = true,
            };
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
            // A menu covers the world for long.
            texture?.Dispose();
            texture = null;
            Painter.Clear(Color.Black);
        }
        else if (stage.Jolt == Vector2.Zero)
            texture!.CopyToScreen();
        else
        {
            moved.Set("_Jolt", new Vector4(stage.Jolt * screen.Height, 0, 0));
            painter.DrawFlat(moved);
        }
    }

    public void Dispose() => texture?.Dispose();
}
