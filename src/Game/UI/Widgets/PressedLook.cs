using Korvu.Engine.Canvases;
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>Lets a button rise to the pointer, sink under it, and go grey while it is switched off.</summary>
sealed class PressedLook : Component
{
    Selectable button = null!;
    Tone? shown;
    Tween? sinking, swelling;

    public Image Face { get; set; } = null!;

    public Image Socket { get; set; } = null!;

    public Tone Tone { get; set; } = Tone.Gold;

    protected override void OnCreate()
    {
        button = Get<Selectable>()!;
        button.StateChanged += Move;
    }

    // A panel on its way in answers nobody for a moment. That is no reason for its buttons to lose their colour.
    protected override void Update()
    {
        var wanted = button.Interactable ? Tone : Tone.Stone;
        if (shown == wanted)
            return;
        shown = wanted;
        (Face.Sprite, Socket.Sprite) = (Painted.Face(wanted), Painted.Socket(wanted));
    }

    void Move(SelectableState state)
    {
        if (!Enabled)
            return;
        var isDown = state == SelectableState.Pressed;
        // Only its own: a screen may have set the button in motion, too.
        sinking?.Kill();
        swelling?.Kill();
        sinking = Face.RectTransform.MoveAnchoredTo(new(0, isDown ? -Look.Lip / 2 : Look.Lip / 2), isDown ? 0.05f : 0.22f)
            .With(isDown ? Ease.OutQuad : Ease.OutBack);
        swelling = Object.ScaleTo(state == SelectableState.Hovered ? 1.035f : 1, 0.18f).With(Ease.OutBack);
    }
}
