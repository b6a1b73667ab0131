namespace Korvu.Game.Screens.Settings;

/// <summary>A button that begins to glow when the pointer comes. Idle: the keys of <c>Kit</c> have taken over.</summary>
public sealed class MenuButton : MenuButtonNoGlow
{
    public float glowIntensity { get; set; } = 0.3f;

    public Image onHoverGlow { get; set; } = null!;

    protected override void Fade(bool isOver)
    {
        base.Fade(isOver);
        Fade(onHoverGlow, isOver ? glowIntensity : 0, isOver);
    }
}
