/*
 * Displays the player's name, level and experience bar, either as a standing display or, with
 * isPostBattle set, as an animation after a match. In the standing display, OnEnable and the
 * server's data event lead to UpdateDataOnSignin, which shows the values at once. After a match,
 * SetExperienceBar has to be called with the old and new data; it starts AnimateBar, which fills
 * the bar level by level. The bar's tween and the counting text run side by side, so their
 * durations and the routine's waits must match.
 */
using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Quorvell.Events;
using static Korvu.Records.Backend.PlayfabDataClasses.UserCoreData;

namespace Korvu.UI;

public sealed class UI_PlayerInfo : Component
{
    /// <summary>
    /// Caps the level shown and chooses the table row: a level of 53 is displayed as 50 and uses
    /// the row -1.
    /// </summary>
    const int HighestLevel = 50;

    /// <summary>
    /// After a match, a sound ticks while the experience counts up. Each tick raises the pitch by this many semitones
    /// more than the tick before.
    /// </summary>
    const float PitchStepIncrease = 0.003f;

    public TextMesh playerNameText = null!;
    public UILocLabelBase lvlText = null!, lvlIncrementText = null!, lvlCountText = null!;
    public RectTransform levelBarParent = null!, currentXPBar = null!, boostedXPBar = null!, boostedXPBarIcon = null!;
    public Image currentXPBarSprite = null!;
    public XPItem xpItemPlayed = null!, xpItemBonus = null!;
    public bool showFullUsername, isPostBattle;
    public Color normalBarColour = Color.Parse("#45BA62"), boostedBarColour = Color.Parse("#3A94EE");
    public Action? levelUpAction;

    /// <summary>By how many semitones the latest tick has raised the pitch.</summary>
    public float pitchMultiplier;

    Routine? fillRoutine;

    public static XPSystemData importedData => ServerService.User.UserContentTitleData.playfabXPSystemData;

    static PlayerExperienceData? CurrentExperienceData =>
        ServerService.User.UserPlayerData.userCoreData.playerExperienceData;

    public void UpdateDataOnSignin()
    {
        if (isPostBattle || CurrentExperienceData is not { } experienceData)
            return;
        SetExperienceBar(null, new PlayerExperienceData(experienceData));
        SetName();
    }

    /// <param name="_beforeData">If null, the new experience is shown without an animation.</param>
    public void SetExperienceBar(PlayerExperienceData? _beforeData, PlayerExperienceData? _newData)
    {
        // Two routines would write to the same bar and texts, so the running one is stopped first.
        fillRoutine?.Stop();
        fillRoutine = StartRoutine(AnimateBar(_beforeData, _newData));
    }

    /// <summary>Rested experience doubles the experience that a player gains, until it is used up.</summary>
    public int GetRestedExperienceUsed(PlayerExperienceData _beforeData, PlayerExperienceData _newData) =>
        _beforeData.playerRestedExperience - _newData.playerRestedExperience;

    public void SetExperienceText(int current, int max)
    {
        lvlIncrementText.SetSubstituteStrings([$"{current}", $"{max}"]);
        if (!isPostBattle)
            return;
        // The step itself grows: after a reset, the ticks add 0.003, 0.006 and 0.009, which brings
        // the shift to 0.003, 0.009 and 0.018 semitones.
        pitchMultiplier += PitchStepIncrease;
        if (World.Audio.Find("XPTick") is { } tickSound)
            tickSound.Variants[0].SemitoneShift += pitchMultiplier;
        World.Audio.Play("XPTick");
    }

    /// <summary>
    /// The percent is a fraction, so 0.5 fills half the width of levelBarParent. A running tween is
    /// ended first, or it would keep overwriting the new size.
    /// </summary>
    public void SetBarToPercent(float percent, float time)
    {
        var (from, to) =
            (currentXPBar.SizeDelta, new Vector2(percent * levelBarParent.Rect.Width, levelBarParent.Rect.Height));
        currentXPBar.Object.KillTweens();
        if (time == 0)
            currentXPBar.SizeDelta = to;
        else
            Tween.Start(currentXPBar.Object, time,
                progress => currentXPBar.SizeDelta = Vector2.Lerp(from, to, progress));
    }

    public void SetBoostedBar(int _restedExperience, int _currentExperience, int _requiredExperience)
    {
        // At 60 of 100 experience, 40 are missing. Rested experience of 25 ends within the level,
        // so the boosted bar reaches 85% and the icon is shown; 70 goes beyond it, so the bar is
        // full without the icon; 0 hides both.
        var missingExperience = _requiredExperience - _currentExperience;
        var (boostEndsWithinLevel, boostEndsBeyondLevel) =
            (_restedExperience != 0 && _restedExperience < missingExperience, _restedExperience > missingExperience);
        currentXPBarSprite.Color = _restedExperience > 0 ? boostedBarColour : normalBarColour;
        boostedXPBar.Object.SetActive(boostEndsWithinLevel || boostEndsBeyondLevel);
        boostedXPBarIcon.Object.SetActive(boostEndsWithinLevel);
        if (boostEndsWithinLevel)
            SetBoostedBarToPercent((_currentExperience + _restedExperience) / (float)_requiredExperience);
        else if (boostEndsBeyondLevel)
            SetBoostedBarToPercent(1);
    }

    public void SetBoostedBarToPercent(float percent)
    {
        foreach (var bar in (ReadOnlySpan<RectTransform>)[boostedXPBar, boostedXPBarIcon])
            bar.SizeDelta = new(percent * levelBarParent.Rect.Width, bar.SizeDelta.Y);
    }

    protected override void OnEnable()
    {
        ServerService.OnPlayfabDataSet += UpdateDataOnSignin;
        UpdateDataOnSignin();
        // UpdateDataOnSignin returns early after a match or without data, so the name is set
        // separately.
        SetName();
        // After a match, the old experience is visible until the server sends the new one.
        if (isPostBattle && CurrentExperienceData is { } experienceData)
        {
            // The text is set directly because SetExperienceText would also play a tick here.
            lvlIncrementText.SetSubstituteStrings([$"{GetShownExperience(experienceData)}",
                $"{GetExperienceForNextLevel(experienceData.playerLevel)}"]);
            SetLevel(experienceData.playerLevel);
        }
        xpItemPlayed.NullIfDestroyed()?.Object.SetActive(false);
        xpItemBonus.NullIfDestroyed()?.Object.SetActive(false);
    }

    /// <summary>
    /// Without this, the server's event would go on calling the component while it is disabled, and
    /// enabling it again would subscribe it twice.
    /// </summary>
    protected override void OnDisable() => ServerService.OnPlayfabDataSet -= UpdateDataOnSignin;

    void SetName() => playerNameText.Text = showFullUsername ? ServerService.User.UserData.DisplayName
        : ServerService.User.UserData.DisplayNameAdjusted;

    void SetLevel(int level) => lvlCountText.SetTextDirectly($"{Math.Min(level, HighestLevel)}");

    internal static int GetExperienceForNextLevel(int level)
    {
        // The table has a row with the level -1 for players who have reached the highest level.
        var tableLevel = level < HighestLevel ? level + 1 : -1;
        // Level 12 looks up row 13, which holds the experience needed to leave level 12. The
        // result is at least 1, even without a matching row, because callers divide by it.
        return Math.Max(1, importedData.xpSystemLevelInfo.Find(entry => entry.level == tableLevel)?.requiredXP ?? 1);
    }

    /// <summary>At the highest level, the experience still grows, but the bar stays full.</summary>
    static int GetShownExperience(PlayerExperienceData data) =>
        Math.Min(data.playerExperience, GetExperienceForNextLevel(data.playerLevel));

    IEnumerator AnimateBar(PlayerExperienceData? before, PlayerExperienceData? after)
    {
        if (after is null)
        {
            Log.Info("Experience Data Required");
            yield break;
        }
        if (before is null)
        {
            ShowWithoutAnimation(after);
            yield break;
        }
        if (isPostBattle)
            ShowExperienceSources(after.playerLastExperienceGain, GetRestedExperienceUsed(before, after));
        // Showing the old values plays a tick after a match, so the pitch is reset afterwards, not
        // before.
        ShowWithoutAnimation(before);
        ResetPitch();
        var shownExperience = GetShownExperience(before);
        yield return Wait.Seconds(1);
        // Going from level 4 with 30 experience to level 6, the first pass counts from 30 and the
        // second from 0, each to the requirement of its level. The last part then counts from 0 to
        // the new experience. Without a level change, the loop is skipped and counting starts at
        // the old value.
        for (var level = before.playerLevel; level < after.playerLevel; shownExperience = 0)
        {
            var requiredExperience = GetExperienceForNextLevel(level);
            SetBarToPercent(1, time: 1);
            SetBoostedBar(before.playerRestedExperience, shownExperience, requiredExperience);
            CountUp(shownExperience, to: requiredExperience, requiredExperience);
            yield return Wait.Seconds(1);
            // Raised here and not in the loop header, since the lines below already show the new
            // level with an empty bar.
            level++;
            SetBarToPercent(0, time: 0);
            SetExperienceText(0, max: GetExperienceForNextLevel(level));
            SetLevel(level);
            // Runs once per level gained, after the new number has been set.
            levelUpAction?.Invoke();
            EventManager.Fire(this, new Au_XPLevelUpTick());
            ResetPitch();
        }
        Log.Info($"Before: {before.playerLevel} After: {after.playerLevel}");
        var requiredExperienceAfter = GetExperienceForNextLevel(after.playerLevel);
        SetBoostedBar(before.playerRestedExperience, shownExperience, requiredExperienceAfter);
        SetBarToPercent(GetShownExperience(after) / (float)requiredExperienceAfter, time: 1);
        CountUp(shownExperience, GetShownExperience(after), requiredExperienceAfter);
        yield return Wait.Seconds(1);
    }

    void ResetPitch()
    {
        pitchMultiplier = 0;
        if (World.Audio.Find("XPTick") is { } tickSound)
            tickSound.Variants[0].SemitoneShift = 0;
    }

    void ShowWithoutAnimation(PlayerExperienceData data)
    {
        var requiredExperience = GetExperienceForNextLevel(data.playerLevel);
        SetBarToPercent(GetShownExperience(data) / (float)requiredExperience, time: 0);
        SetExperienceText(GetShownExperience(data), requiredExperience);
        SetLevel(data.playerLevel);
        SetBoostedBar(data.playerRestedExperience, GetShownExperience(data), requiredExperience);
    }

    void ShowExperienceSources(int totalGain, int restedExperienceUsed)
    {
        // The total already includes the bonus: of a gain of 300 with 100 rested experience used,
        // 200 is shown as played and 100 as boost.
        Show(xpItemPlayed, LocIDs.PostBattle_Played, totalGain - restedExperienceUsed);
        if (restedExperienceUsed > 0)
            Show(xpItemBonus, LocIDs.PostBattle_BoostExperience, restedExperienceUsed);

        static void Show(XPItem item, LocID sourceTextId, int amount)
        {
            item.SetupXPItem(sourceTextId, amount);
            item.Object.SetActive(true);
        }
    }

    void CountUp(int from, int to, int requiredExperience)
    {
        var shownExperience = from;
        Tween.Start(Object, seconds: 1, progress =>
        {
            var experience = (int)MathF.Round(float.Lerp(from, to, progress));
            // Several progress steps can round to the same number; this check limits text updates
            // and ticks to real changes. If from equals to, neither happens.
            if (experience != shownExperience)
                SetExperienceText(shownExperience = experience, requiredExperience);
        });
    }
}
