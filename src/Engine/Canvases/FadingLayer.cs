namespace Korvu.Engine.Canvases;

/// <summary>
/// What a group shows, drawn by itself first, so that it can fade as one picture and nothing in it shines through.
/// </summary>
sealed class FadingLayer
{
    RenderTexture? texture;
    Rect area;

    public QuadBatcher Quads { get; } = new();

    Material Material { get; } = new("Fading", Shader.Canvas) { Blend = Blend.Transparent, TwoSided = true };

    /// <summary>Begins anew, for a part of the canvas's own space.</summary>
    public void Begin(Rect part, float pixelsPerUnit)
    {
        Quads.Begin(pixelsPerUnit, part);
        area = part;
        var (width, height) = (Math.Max(1, (int)(part.Width * pixelsPerUnit + 0.5f)),
            Math.Max(1, (int)(part.Height * pixelsPerUnit + 0.5f)));
        if ((texture?.Width, texture?.Height) == (width, height))
            return;
        texture?.Dispose();
        Material.MainTexture = texture = new RenderTexture("Fading", width, height) { Mipmaps = false };
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    public void AddTo(QuadBatcher canvas, float alpha)
    {
        canvas.Enter(Matrix4x4.Identity, alpha, within: null);
        canvas.Add(Material, area, Vector2.Zero, Vector2.One, Color.White);
    }

    public void Draw(Painter painter) => painter.DrawInto(texture!, Quads,
        Matrix4x4.CreateTranslation(new Vector3(-area.Center, 0))
            * Matrix4x4.CreateScale(2 / area.Width, 2 / area.Height, 0));

    /// <summary>Gives its pixels back, which are as many as those of the screen, until it begins again.</summary>
    public void Rest()
    {
        texture?.Dispose();
        texture = null;
    }
}
