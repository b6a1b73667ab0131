/*
 * Extends the hover effect of its base class with a glow, which fades to glowIntensity on entry
 * and to 0 on leaving, in the same times as the overlay.
 */
namespace Korvu.Game.Screens.Settings;

/// <summary>Currently unused.</summary>
public sealed class MenuButton : MenuButtonNoGlow
{
    public float glowIntensity { get; set; } = 0.3f;

    public Image onHoverGlow { get; set; } = null!;

    protected override void Fade(bool isPointerOver)
    {
        base.Fade(isPointerOver);
        Fade(onHoverGlow, isPointerOver ? glowIntensity : 0, isPointerOver);
    }
}
