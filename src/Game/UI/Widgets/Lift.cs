using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>Lets a thing come forward under the pointer, and give way when it is pressed.</summary>
sealed class Lift : Component
{
    protected override void OnCreate() => Get<Button>()!.StateChanged += state => Object.ScaleTo(state switch
    {
        SelectableState.Hovered => 1.035f,
        SelectableState.Pressed => 0.98f,
        _ => 1,
    }, 0.14f).With(Ease.OutBack);
}
