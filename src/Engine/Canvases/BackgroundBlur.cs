namespace Korvu.Engine.Canvases;

/// <summary>
/// Blurs everything behind this graphic. It does not work in a group with <see cref="CanvasGroup.FadesAsOne"/>.
/// </summary>
public sealed class BackgroundBlur : Graphic
{
    Material? material;

    /// <summary>A graphic in front of the blur. The more opaque it is, the stronger the blur.</summary>
    public Graphic? Overlay { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        var screen = World.Screen;
        material ??= new Material("BackgroundBlur", Shader.ScreenCopy)
        {
            MainTexture = BlurredScreen.Instance, Blend = SurfaceBlend.Transparent, IsTwoSided = true,
        };
        var strength = Overlay is null ? 1
            : MathF.Min(1, Overlay.Color.A) * (Overlay.Object.Get<CanvasGroup>()?.Alpha ?? 1);
        if (strength <= 0)
            return;
        if (material.Get("_Screen") is var size && (size.X, size.Y) != (screen.Width, screen.Height))
            material.Set("_Screen", new Vector4(screen.Size, 0, 0));
        quads.Add(material, RectTransform.Rect, Vector2.Zero, Vector2.One, Color.White.WithAlpha(strength));
    }
}
