using Korvu.Game.Tutorial.Anchors;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>Something that lies over the game to teach, until the player has done what it asks.</summary>
public abstract class Overlay : Component
{
    public OverlayType overlayType { get; private set; }

    public UIOverlayContinueSource? continueSource { get; private set; }

    /// <summary>Raised when the player has done it and the overlay has faded.</summary>
    public event Action<Overlay, OverlayType>? OnOverlayContinue;

    /// <param name="_inverseFades">Shows the overlay only while the player is at it, instead of only while he is not.</param>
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
