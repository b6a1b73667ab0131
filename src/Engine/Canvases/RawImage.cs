/*
 * Draws one quad with a custom material, a plain texture or a texture with rounded corners, and
 * chooses among them in each Draw. Both built-in materials belong to this object, because their
 * values depend on its current state.
 */
namespace Korvu.Engine.Canvases;

/// <summary>Shows a texture or a material.</summary>
public sealed class RawImage : Graphic
{
    readonly Material plainMaterial = new("RawImage", Shader.Unlit)
    {
        Blend = SurfaceBlend.Transparent, IsTwoSided = true,
    };
    Material? roundedMaterial;
    Texture? texture;

    public RawImage() => IsRaycastTarget = true;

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
            plainMaterial.MainTexture = value;
        }
    }

    /// <summary>If set, this material is drawn instead of <see cref="Texture"/>.</summary>
    public Material? Material { get; set; }

    /// <summary>0 for sharp corners, 1 for a circle or a pill.</summary>
    public float Roundness { get; set; }

    /// <summary>The visible part of the texture, as fractions from its lower left corner.</summary>
    public Rect UvRect { get; set; } = new(0, 0, 1, 1);

    public override Vector2 GetPreferredSize(float maxWidth) =>
        texture is null ? Vector2.Zero : new Vector2(texture.Width, texture.Height);

    /// <summary>
    /// A RenderTexture is told its shown size before the check for content, so it learns the size
    /// even while it is empty.
    /// </summary>
    protected internal override void Draw(QuadBatcher quads)
    {
        (texture as RenderTexture)?.OnShown(RectTransform.Rect.Size, quads.PixelsPerUnit);
        if (Material is null && texture is not { HasContent: true })
            return;
        var rect = RectTransform.Rect;
        // Opaque blending lets QuadBatcher drop what lies behind, so it is used only if neither
        // the texture nor the opacity lets anything through.
        plainMaterial.Blend = texture is { IsOpaque: true } && quads.Opacity * Color.A >= 1
            ? SurfaceBlend.Opaque : SurfaceBlend.Transparent;
        // UvRect counts from the bottom but the quads from the top: Y from 0.5 to 1 becomes 0 to
        // 0.5.
        var (uvUpperLeft, uvLowerRight) =
            (new Vector2(UvRect.Min.X, 1 - UvRect.Max.Y), new Vector2(UvRect.Max.X, 1 - UvRect.Min.Y));
        quads.Add(
            Material ?? (Roundness > 0 ? UpdateRoundedMaterial(rect, uvUpperLeft, uvLowerRight) : plainMaterial),
            rect, uvUpperLeft, uvLowerRight, Color);
    }

    Material UpdateRoundedMaterial(Rect rect, Vector2 uvUpperLeft, Vector2 uvLowerRight)
    {
        roundedMaterial ??= new("Rounded", Shader.RoundedPicture)
        {
            Blend = SurfaceBlend.Transparent, IsTwoSided = true,
        };
        roundedMaterial.MainTexture = texture;
        var uvCorners = new Vector4(uvUpperLeft, uvLowerRight.X, uvLowerRight.Y);
        roundedMaterial.Set("_Area", uvCorners);
        // The third value is the corner radius. A 200 by 100 picture with a roundness of 1 gets
        // 50, which makes a pill.
        roundedMaterial.Set("_Shape",
            new Vector4(rect.Size, Math.Clamp(Roundness, 0, 1) * MathF.Min(rect.Width, rect.Height) / 2, 0));
        return roundedMaterial;
    }
}
