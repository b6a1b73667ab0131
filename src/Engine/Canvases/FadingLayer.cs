namespace Korvu.Engine.Canvases;

/// <summary>
/// A group of graphics that fades as a single picture. If each graphic faded separately, those behind others would
/// become visible.
/// </summary>
sealed class FadingLayer
{
    RenderTexture? texture;
    Rect area;

    public QuadBatcher Quads { get; } = new();

    Material Material { get; } = new("Fading", Shader.Canvas) { Blend = SurfaceBlend.Transparent, IsTwoSided = true };

    /// <summary>Starts a new frame. The texture shows this part of the canvas.</summary>
    public void Begin(Rect part, float pixelsPerUnit)
    {
        Quads.Begin(pixelsPerUnit, part);
        area = part;
        var (width, height) = (Math.Max(1, (int)(part.Width * pixelsPerUnit + 0.5f)),
            Math.Max(1, (int)(part.Height * pixelsPerUnit + 0.5f)));
        if ((texture?.Width, texture?.Height) == (width, height))
            return;
        texture?.Dispose();
        Material.MainTexture = texture = new RenderTexture("Fading", width, height) { HasMipmaps = false };
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    public void AddTo(QuadBatcher canvasQuads, float alpha)
    {
        canvasQuads.SetState(Matrix4x4.Identity, alpha, clipRect: null);
        canvasQuads.Add(Material, area, Vector2.Zero, Vector2.One, Color.White);
    }

    public void DrawToTexture(Painter painter) => painter.DrawInto(texture!, Quads,
        Matrix4x4.CreateTranslation(new Vector3(-area.Center, 0))
            * Matrix4x4.CreateScale(2 / area.Width, 2 / area.Height, 0));

    /// <summary>Frees the texture while the layer is unused, because it can be as large as the screen.</summary>
    public void FreeTexture()
    {
        texture?.Dispose();
        texture = null;
    }
}
