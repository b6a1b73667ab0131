/*
 * Fades an overlay in and out as the pointer enters and leaves, and passes clicks on as an event.
 * Subclasses override the virtual Fade and reuse the static one for further images.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Settings;

/// <summary>Currently unused.</summary>
public class MenuButtonNoGlow : Component, IPointerTarget
{
    const float FadeInSeconds = 0.5f, FadeOutSeconds = 0.25f;

    public Image onHoverOverlay { get; set; } = null!;

    public event Action? onClickEvent;

    public void OnPointerEnter(in PointerEvent pointer) => Fade(isPointerOver: true);

    public void OnPointerLeave(in PointerEvent pointer) => Fade(isPointerOver: false);

    public void OnPointerClick(in PointerEvent pointer) => onClickEvent?.Invoke();

    protected virtual void Fade(bool isPointerOver) => Fade(onHoverOverlay, isPointerOver ? 1 : 0, isPointerOver);

    protected static void Fade(Image image, float alpha, bool isPointerOver)
    {
        // Stops a fade still under way, as when the pointer leaves within half a second; otherwise
        // two would change the same alpha.
        image.Object.KillTweens();
        image.FadeTo(alpha, isPointerOver ? FadeInSeconds : FadeOutSeconds);
    }
}
