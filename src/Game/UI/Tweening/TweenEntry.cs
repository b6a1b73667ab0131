namespace Korvu.Game.UI.Tweening;

/// <summary>The animation of one component: either its own or a shared preset with some changes.</summary>
public sealed class TweenEntry
{
    /// <summary>
    /// Use this as <see cref="OverrideTarget"/> to animate the component's own object, whatever the preset says.
    /// </summary>
    public const string OverrideTargetThis = "__THIS";

    TweenData ownTween;
    TweenData? currentTween;

    public TweenEntry(TweenData? tween = null) => ownTween = tween ?? new TweenData();

    public TweenEntry(TweenPreset preset) : this() => Preset = preset;

    public TweenPreset? Preset { get; set; }

    public string OverrideName { get; init; } = "";

    /// <summary>Replaces the path of the target. Empty to keep it.</summary>
    public string OverrideTarget { get; init; } = "";

    /// <summary>Replaces the duration of the preset, in seconds. Negative to keep it.</summary>
    public float OverrideDuration { get; init; } = -1;

    public float OverrideDelay { get; init; } = -1;

    /// <summary>The group from <see cref="TweenData.Groups"/> that this entry belongs to.</summary>
    public string Group { get; init; } = "";

    [MemberNotNullWhen(true, nameof(Preset))]
    public bool HasPreset => Preset is not null;

    public string TweenName => HasPreset && OverrideName.Length > 0 ? OverrideName : Tween.TweenName;

    /// <summary>The copy of the animation that this entry plays.</summary>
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

    /// <summary>Copies the preset into the entry's own animation, which plays after the preset is removed.</summary>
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

    /// <summary>Lets <see cref="Tween"/> create a new copy of the animation.</summary>
    public void ResetCurrentTween() => currentTween = null;
}
