namespace Korvu.Game.UI.Tweening.Slots;

public enum UpdateType
{
    /// <summary>Stepped once a frame.</summary>
    Standard = 0,

    /// <summary>Left alone by the runner.</summary>
    Manual = 1,
}
