namespace Korvu.Engine.Canvases;

/// <summary>Shows a texture, such as one that a camera draws into, perhaps through a material of its own.</summary>
public sealed class RawImage : Graphic
{
    readonly Material plain = new("RawImage", Shader.Unlit) { Blend = Blend.Transparent };
    Texture? texture;

    public RawImage() => RaycastTarget = true;

    /// <summary>The picture; the image holds it while it shows it.</summary>
    public Texture? Texture
    {
        get => texture;
        set
        {
            if (texture == value)
                return;
            texture?.Release(this);
            texture = value;
            texture?.Hold(this);
            plain.MainTexture = value;
        }
    }

    /// <summary>Draws in place of <see cref="Texture"/> alone; it brings its own pictures.</summary>
    public Material? Material { get; set; }

    /// <summary>The part of the picture to show, as fractions from its lower left corner.</summary>
    public Rect UvRect { get; set; } = new(0, 0, 1, 1);

    public override Vector2 SizeFor(float width) => texture is null ? Vector2.Zero : new Vector2(texture.Width, texture.Height);

    protected internal override void Draw(QuadBatcher quads)
    {
        if (Material is null && texture is not { Exists: true })
            return;
        quads.Add(Material ?? plain, RectTransform.Rect, new Vector2(UvRect.Min.X, 1 - UvRect.Max.Y), new Vector2(UvRect.Max.X, 1 - UvRect.Min.Y), Color);
    }
}
