using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>A tutorial hint that is shown until the player has performed the requested action.</summary>
public abstract class Overlay : Component
{
    public OverlayType overlayType { get; private set; }

    public UIOverlayContinueSource? continueSource { get; private set; }

    /// <summary>Raised after the requested action, when the overlay has faded out.</summary>
    public event Action<Overlay, OverlayType>? OnOverlayContinue;

    /// <param name="_inverseFades">
    /// Normally, the overlay is hidden while the player drags something. If true, the overlay is visible only then.
    /// </param>
    public virtual void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        continueSource = UIOverlayContinueSource.CreateContinueSource(_source, ContinueOverlay,
            _inverseFades ? FadeInOverlay : FadeOutOverlay, _inverseFades ? FadeOutOverlay : FadeInOverlay);
        if (_inverseFades)
            HideOverlay();
        else
            FadeInOverlay();
    }

    public virtual void ContinueOverlay()
    {
        continueSource = null;
        FadeAndContine();
    }

    public abstract void FadeAndContine();

    public abstract void FadeOutOverlay();

    public abstract void FadeInOverlay();

    public abstract void HideOverlay();

    public void SetOverlayType(OverlayType _type) => overlayType = _type;

    public void InvokeContinue() => OnOverlayContinue?.Invoke(this, overlayType);
}
