namespace Korvu.Game.UI.Widgets;

/// <summary>Slides the knob of a switch to its side.</summary>
sealed class SwitchKnob : Component
{
    const float Side = 72, Speed = 16;

    float at;

    public RectTransform Knob { get; set; } = null!;

    float Goal => Get<Toggle>()!.IsOn ? 1 : 0;

    protected override void OnEnable() => Place(Goal);

    protected override void Update()
    {
        if (at != Goal)
            Place(MathF.Abs(Goal - at) < 0.01f ? Goal : float.Lerp(at, Goal, 1 - MathF.Exp(-Time.RealDelta * Speed)));
    }

    void Place(float newAt)
    {
        at = newAt;
        Knob.At(new(at, 0.5f), new(0, 2), new(Side, Side));
    }
}
