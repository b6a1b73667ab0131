/*
 * Collects the quads of a group, draws them into a texture and shows that texture as one quad, so
 * that alpha applies once to the finished picture. BeginFrame must come first, because it sets the
 * area and creates the texture that AddTo and DrawToTexture use.
 */
namespace Korvu.Engine.Canvases;

/// <summary>Lets graphics that cover each other fade like a single picture.</summary>
sealed class FadingLayer
{
    RenderTexture? texture;
    Rect area;

    public QuadBatcher Quads { get; } = new();

    Material Material { get; } = new("Fading", Shader.Canvas) { Blend = SurfaceBlend.Transparent, IsTwoSided = true };

    public void BeginFrame(Rect newArea, float pixelsPerUnit)
    {
        Quads.Begin(pixelsPerUnit, newArea);
        area = newArea;
        var (width, height) = (Math.Max(1, (int)(newArea.Width * pixelsPerUnit + 0.5f)),
            Math.Max(1, (int)(newArea.Height * pixelsPerUnit + 0.5f)));
        // Without a texture the two sides differ, so the first frame, or one after FreeTexture,
        // creates it.
        if ((texture?.Width, texture?.Height) == (width, height))
            return;
        texture?.Dispose();
        Material.MainTexture = texture = new RenderTexture("Fading", width, height) { HasMipmaps = false };
        // The normals of canvas quads contain parameters for the shader, so the shader must not rotate the normals.
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    public void AddTo(QuadBatcher parentQuads, float alpha)
    {
        parentQuads.SetStateForNextQuads(Matrix4x4.Identity, alpha, clipRect: null);
        parentQuads.Add(Material, area, Vector2.Zero, Vector2.One, Color.White);
    }

    /// <summary>
    /// Maps the area to the range from -1 to 1: for x from 100 to 500, 500 becomes (500 - 300) * 2
    /// / 400 = 1.
    /// </summary>
    public void DrawToTexture(Painter painter) => painter.DrawInto(texture!, Quads,
        Matrix4x4.CreateTranslation(new Vector3(-area.Center, 0))
            * Matrix4x4.CreateScale(2 / area.Width, 2 / area.Height, 0));

    public void FreeTexture()
    {
        texture?.Dispose();
        texture = null;
    }
}
