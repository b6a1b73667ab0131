using Korvu.Engine.Canvases;
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>Lets a button rise to the pointer, sink under it, and go grey while it does not answer.</summary>
sealed class PressedLook : Component
{
    public Image Face { get; set; } = null!;

    public Image? Socket { get; set; }

    public Tone Tone { get; set; } = Tone.Gold;

    protected override void OnCreate() => Get<Selectable>()!.StateChanged += Show;

    void Show(SelectableState state)
    {
        var tone = state == SelectableState.Disabled ? Tone.Stone : Tone;
        Face.Sprite = Painted.Face(tone);
        if (Socket is not null)
            Socket.Sprite = Painted.Socket(tone);
        var isDown = state == SelectableState.Pressed;
        Face.Object.KillTweens();
        Face.RectTransform.MoveAnchoredTo(new(0, isDown ? -Look.Lip / 2 : Look.Lip / 2), isDown ? 0.05f : 0.22f)
            .With(isDown ? Ease.OutQuad : Ease.OutBack);
        Object.KillTweens();
        Object.ScaleTo(state == SelectableState.Hovered ? 1.035f : 1, 0.18f).With(Ease.OutBack);
    }
}
