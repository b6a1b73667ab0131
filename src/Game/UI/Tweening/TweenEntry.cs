namespace Korvu.Game.UI.Tweening;

/// <summary>An animation, or a step of one. It is either defined here or a shared preset with some changes.</summary>
public sealed class TweenEntry
{
    /// <summary>
    /// The value of <see cref="OverrideTarget"/> that stands for the object that plays the animation.
    /// </summary>
    public const string OverrideTargetThis = "__THIS";

    TweenData ownTween;
    TweenData? currentTween;

    public TweenEntry(TweenData? tween = null) => ownTween = tween ?? new TweenData();

    public TweenEntry(TweenPreset preset) : this() => Preset = preset;

    public TweenPreset? Preset { get; set; }

    public string OverrideName { get; init; } = "";

    public string OverrideTarget { get; init; } = "";

    public float OverrideDuration { get; init; } = -1;

    public float OverrideDelay { get; init; } = -1;

    /// <summary>Currently unused.</summary>
    public string Group { get; init; } = "";

    [MemberNotNullWhen(true, nameof(Preset))]
    public bool HasPreset => Preset is not null;

    public string TweenName => HasPreset && OverrideName.Length > 0 ? OverrideName : Tween.TweenName;

    public TweenData Tween
    {
        get
        {
            if (currentTween is not null)
                return currentTween;
            currentTween = (Preset?.Tween ?? ownTween).Clone();
            currentTween.SetTargetOverride(OverrideTarget switch
            {
                "" => null,
                OverrideTargetThis => "",
                _ => OverrideTarget
            });
            currentTween.SetDurationOverride(OverrideDuration);
            currentTween.SetDelayOverride(OverrideDelay);
            return currentTween;
        }
    }

    public float Duration => (HasPreset && OverrideDelay > 0 ? OverrideDelay : Tween.Delay)
        + (HasPreset && OverrideDuration > 0 ? OverrideDuration : Tween.Duration);

    /// <summary>
    /// Call this method before setting <see cref="Preset"/> to null, so that the entry keeps the preset's animation.
    /// </summary>
    public void CopyPresetSettings()
    {
        ownTween = Preset?.Tween.Clone() ?? new TweenData();
        if (HasPreset && OverrideTarget.Length > 0)
            ownTween.TargetPath = OverrideTarget == OverrideTargetThis ? "" : OverrideTarget;
        if (HasPreset && OverrideName.Length > 0)
            ownTween.TweenName = OverrideName;
        ResetCurrentTween();
    }

    public TweenEntry Clone() => new(ownTween.Clone())
    {
        Preset = Preset,
        OverrideTarget = OverrideTarget,
        OverrideDuration = OverrideDuration,
        OverrideDelay = OverrideDelay,
        Group = Group,
    };

    public void ResetCurrentTween() => currentTween = null;
}
