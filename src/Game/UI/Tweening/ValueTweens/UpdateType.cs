namespace Korvu.Game.UI.Tweening.ValueTweens;

public enum UpdateType
{
    /// <summary>The tween advances in every frame.</summary>
    Standard = 0,

    /// <summary>Currently unused.</summary>
    Manual = 1,
}
