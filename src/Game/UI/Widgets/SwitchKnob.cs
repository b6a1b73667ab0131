/*
 * Follows the Toggle on the same object by polling it: OnEnable jumps to its state, and Update
 * glides there when it changes.
 */
namespace Korvu.Game.UI.Widgets;

/// <summary>Slides the knob of a switch when the switch is turned on or off.</summary>
sealed class SwitchKnob : Component
{
    const float KnobSize = 72, ApproachRate = 16;

    float position;

    public RectTransform Knob { get; set; } = null!;

    float TargetPosition => Get<Toggle>()!.IsOn ? 1 : 0;

    protected override void OnEnable() => MoveTo(TargetPosition);

    protected override void Update()
    {
        // The exponential makes the speed independent of the frame rate; at 60 frames per second
        // each covers about 23% of the rest. As that never arrives, the last 0.01 is skipped.
        if (position != TargetPosition)
            MoveTo(MathF.Abs(TargetPosition - position) < 0.01f ? TargetPosition
                : float.Lerp(position, TargetPosition, 1 - MathF.Exp(-Time.UnscaledDelta * ApproachRate)));
    }

    void MoveTo(float newPosition)
    {
        position = newPosition;
        Knob.Place(anchor: new(position, 0.5f), position: new(0, 2), size: new(KnobSize, KnobSize));
    }
}
