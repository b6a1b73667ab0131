/*
 * Decides whether QVTween advances a tween: UpdateTweens skips all but Standard.
 */
namespace Korvu.Game.UI.Tweening.ValueTweens;

public enum UpdateType
{
    Standard = 0,

    /// <summary>Currently unused.</summary>
    Manual = 1,
}
