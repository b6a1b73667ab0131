namespace Korvu.Game.UI.Tweening;

/// <summary>A component's own use of an animation: one of its own or a shared preset, with what differs here.</summary>
public sealed class TweenEntry
{
    /// <summary>As <see cref="OverrideTarget"/>: the component's own object, whatever the preset names.</summary>
    public const string OverrideTargetThis = "__THIS";

    TweenData inline;
    TweenData? currentTween;

    public TweenEntry(TweenData? tween = null) => inline = tween ?? new TweenData();

    public TweenEntry(TweenPreset preset) : this() => Preset = preset;

    public TweenPreset? Preset { get; set; }

    public string EntryName { get; init; } = "";

    /// <summary>Replaces the path of the target; empty for none.</summary>
    public string OverrideTarget { get; init; } = "";

    /// <summary>Seconds in place of the preset's; negative for none.</summary>
    public float OverrideDuration { get; init; } = -1;

    public float OverrideDelay { get; init; } = -1;

    /// <summary>The one of the <see cref="TweenData.Groups"/> that the entry is sorted into.</summary>
    public string Group { get; init; } = "";

    [MemberNotNullWhen(true, nameof(Preset))]
    public bool HasPreset => Preset is not null;

    public string TweenName => HasPreset && EntryName.Length > 0 ? EntryName : Tween.TweenName;

    /// <summary>The copy that this entry plays.</summary>
    public TweenData Tween
    {
        get
        {
            if (currentTween is not null)
                return currentTween;
            currentTween = (Preset?.Tween ?? inline).Clone();
            currentTween.SetTargetOverride(OverrideTarget switch { "" => null, OverrideTargetThis => "", _ => OverrideTarget });
            currentTween.SetDurationOverride(OverrideDuration);
            currentTween.SetDelayOverride(OverrideDelay);
            return currentTween;
        }
    }

    /// <summary>Turns the preset's animation into one of the entry's own.</summary>
    public void CopyPresetSettings()
    {
        inline = Preset?.Tween.Clone() ?? new TweenData();
        if (HasPreset && OverrideTarget.Length > 0)
            inline.TargetPath = OverrideTarget == OverrideTargetThis ? "" : OverrideTarget;
        if (HasPreset && EntryName.Length > 0)
            inline.TweenName = EntryName;
        ResetCurrentTween();
    }

    public TweenEntry Clone() => new(inline.Clone())
    {
        Preset = Preset,
        OverrideTarget = OverrideTarget,
        OverrideDuration = OverrideDuration,
        OverrideDelay = OverrideDelay,
        Group = Group,
    };

    /// <summary>Forgets the copy; the next use makes a new one.</summary>
    public void ResetCurrentTween() => currentTween = null;
}
