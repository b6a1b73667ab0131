namespace Korvu.Game.UI.Widgets;

/// <summary>Slides the knob of a switch to the right when it is turned on, and back when it is turned off.</summary>
sealed class SwitchKnob : Component
{
    const float Size = 72, Speed = 16;

    float position;

    public RectTransform Knob { get; set; } = null!;

    float TargetPosition => Get<Toggle>()!.IsOn ? 1 : 0;

    protected override void OnEnable() => MoveTo(TargetPosition);

    protected override void Update()
    {
        if (position != TargetPosition)
            MoveTo(MathF.Abs(TargetPosition - position) < 0.01f ? TargetPosition
                : float.Lerp(position, TargetPosition, 1 - MathF.Exp(-Time.RealDelta * Speed)));
    }

    void MoveTo(float newPosition)
    {
        position = newPosition;
        Knob.Place(new(position, 0.5f), new(0, 2), new(Size, Size));
    }
}
