namespace Korvu.Engine.Canvases;

/// <summary>
/// Blurs everything behind this graphic. Cannot be used in a group with <see cref="CanvasGroup.FadesAsOne"/>.
/// </summary>
public sealed class BackgroundBlur : Graphic
{
    Material? material;

    /// <summary>Another graphic, whose opacity the blur copies. If null, the blur is fully opaque.</summary>
    public Graphic? Overlay { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        var screen = World.Screen;
        material ??= new Material("BackgroundBlur", Shader.ScreenCopy)
        {
            MainTexture = BlurredScreen.Instance, Blend = SurfaceBlend.Transparent, IsTwoSided = true,
        };
        var opacity = Overlay is null ? 1
            : MathF.Min(1, Overlay.Color.A) * (Overlay.Object.Get<CanvasGroup>()?.Alpha ?? 1);
        if (opacity <= 0)
            return;
        if (material.Get("_Screen") is var oldSize && (oldSize.X, oldSize.Y) != (screen.Width, screen.Height))
            material.Set("_Screen", new Vector4(screen.Size, 0, 0));
        quads.Add(material, RectTransform.Rect, uvUpperLeft: Vector2.Zero, uvLowerRight: Vector2.One,
            Color.White.WithAlpha(opacity));
    }
}
