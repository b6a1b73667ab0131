namespace Korvu.Engine.Canvases;

/// <summary>
/// Blurs everything behind it. It must not be inside a group with <see cref="CanvasGroup.FadesAsOne"/>.
/// </summary>
public sealed class Frost : Graphic
{
    Material? glass;

    /// <summary>A graphic that is drawn above the blur. The strength of the blur follows its opacity.</summary>
    public Graphic? Veil { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        var screen = World.Screen;
        glass ??= new Material("Frost", Shader.Blurred)
        {
            MainTexture = BlurredScreen.Instance, Blend = Blend.Transparent, TwoSided = true,
        };
        var strength = Veil is null ? 1 : MathF.Min(1, Veil.Color.A) * (Veil.Object.Get<CanvasGroup>()?.Alpha ?? 1);
        if (strength <= 0)
            return;
        if (glass.Get("_Screen") is var size && (size.X, size.Y) != (screen.Width, screen.Height))
            glass.Set("_Screen", new Vector4(screen.Size, 0, 0));
        quads.Add(glass, RectTransform.Rect, Vector2.Zero, Vector2.One, Color.White.WithAlpha(strength));
    }
}
