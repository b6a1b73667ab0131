/*
 * Scales an object with the state of the Button it also carries: 1.035 times RestingScale when
 * hovered, 0.98 times when pressed.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

sealed class HoverAnimation : Component
{
    public float RestingScale
    {
        get;
        set
        {
            field = value;
            // A tween still running would overwrite the scale set below.
            Object.KillTweens();
            Object.LocalScale = new(value);
        }
    } = 1;

    protected override void OnCreate() =>
        Get<Button>()!.StateChanged += state => Object.ScaleTo(RestingScale * state switch
        {
            SelectableState.Hovered => 1.035f,
            SelectableState.Pressed => 0.98f,
            _ => 1,
        }, seconds: 0.14f).WithEase(Ease.OutBack);
}
