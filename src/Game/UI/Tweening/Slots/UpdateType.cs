namespace Korvu.Game.UI.Tweening.Slots;

public enum UpdateType
{
    /// <summary>Updated once per frame.</summary>
    Standard = 0,

    /// <summary>Not updated by <see cref="QVTween"/>.</summary>
    Manual = 1,
}
