using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Quorvell.Events;
using static Korvu.Records.Backend.PlayfabDataClasses.UserCoreData;

namespace Korvu.UI;

/// <summary>
/// The player's name, level and experience. After a match the bar fills level by level with a ticking sound.
/// </summary>
public sealed class UI_PlayerInfo : Component
{
    const int HighestLevel = 50;
    const float PitchStep = 0.003f;

    public TextMesh playerNameText = null!;
    public UILocLabelBase lvlText = null!, lvlIncrementText = null!, lvlCountText = null!;
    public RectTransform levelBarParent = null!, currentXPBar = null!, boostedXPBar = null!, boostedXPBarIcon = null!;
    public Image currentXPBarSprite = null!;
    public XPItem xpItemPlayed = null!, xpItemBonus = null!;
    public bool showFullUsername, isPostBattle;
    public Color normalBarColour = Color.Parse("#45BA62"), boostedBarColour = Color.Parse("#3A94EE");
    public Action? levelUpAction;
    public float pitchMultiplier;

    Routine? fillRoutine;

    public static XPSystemData importedData => ServerService.User.UserContentTitleData.playfabXPSystemData;

    static PlayerExperienceData? CurrentExperience =>
        ServerService.User.UserPlayerData.userCoreData.playerExperienceData;

    public void UpdateDataOnSignin()
    {
        if (isPostBattle || CurrentExperience is not { } experience)
            return;
        SetExperienceBar(null, new PlayerExperienceData(experience));
        SetName();
    }

    /// <summary>Fills the bar from the old values to the new ones. Without old values, nothing is animated.</summary>
    public void SetExperienceBar(PlayerExperienceData? _beforeData, PlayerExperienceData? _newData)
    {
        fillRoutine?.Stop();
        fillRoutine = StartRoutine(AnimateBar(_beforeData, _newData));
    }

    /// <summary>
    /// Returns how much rested experience was used up. Rested experience doubles the experience that a player gains.
    /// </summary>
    public int GetRestedExperienceUsed(PlayerExperienceData _beforeData, PlayerExperienceData _newData) =>
        _beforeData.playerRestedExperience - _newData.playerRestedExperience;

    public void SetExperienceText(int current, int max)
    {
        lvlIncrementText.SetSubstituteStrings([$"{current}", $"{max}"]);
        if (!isPostBattle)
            return;
        pitchMultiplier += PitchStep;
        if (World.Audio.Find("XPTick") is { } tick)
            tick.SubItems[0].PitchShift += pitchMultiplier;
        World.Audio.Play("XPTick");
    }

    public void SetBarToPercent(float percent, float time)
    {
        var (from, to) =
            (currentXPBar.SizeDelta, new Vector2(percent * levelBarParent.Rect.Width, levelBarParent.Rect.Height));
        currentXPBar.Object.KillTweens();
        if (time == 0)
            currentXPBar.SizeDelta = to;
        else
            Tween.Start(currentXPBar.Object, time, amount => currentXPBar.SizeDelta = Vector2.Lerp(from, to, amount));
    }

    /// <summary>
    /// Shows how far the rested experience reaches. If it ends within the current level, an icon marks its end.
    /// </summary>
    public void SetBoostedBar(int _restedExperience, int _currentExperience, int _requiredExperience)
    {
        var missingExperience = _requiredExperience - _currentExperience;
        var (endsWithinLevel, endsBeyondLevel) =
            (_restedExperience != 0 && _restedExperience < missingExperience, _restedExperience > missingExperience);
        currentXPBarSprite.Color = _restedExperience > 0 ? boostedBarColour : normalBarColour;
        boostedXPBar.Object.SetActive(endsWithinLevel || endsBeyondLevel);
        boostedXPBarIcon.Object.SetActive(endsWithinLevel);
        if (endsWithinLevel)
            SetBoostedBarToPercent((_currentExperience + _restedExperience) / (float)_requiredExperience);
        else if (endsBeyondLevel)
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
        SetName();
        // After a match, the old values are visible until the server sends the new ones.
        if (isPostBattle && CurrentExperience is { } experience)
        {
            lvlIncrementText.SetSubstituteStrings([$"{GetShownExperience(experience)}",
                $"{GetRequiredExperience(experience.playerLevel)}"]);
            SetLevel(experience.playerLevel);
        }
        xpItemPlayed.NullIfDestroyed()?.Object.SetActive(false);
        xpItemBonus.NullIfDestroyed()?.Object.SetActive(false);
    }

    protected override void OnDisable() => ServerService.OnPlayfabDataSet -= UpdateDataOnSignin;

    void SetName() => playerNameText.Text = showFullUsername ? ServerService.User.UserData.DisplayName
        : ServerService.User.UserData.DisplayNameAdjusted;

    void SetLevel(int level) => lvlCountText.SetTextDirectly($"{Math.Min(level, HighestLevel)}");

    /// <summary>The experience that a player needs to get from this level to the next one.</summary>
    internal static int GetRequiredExperience(int level)
    {
        // The table has a row with the level -1 for players who have reached the highest level.
        var tableLevel = level < HighestLevel ? level + 1 : -1;
        return Math.Max(1, importedData.xpSystemLevelInfo.Find(entry => entry.level == tableLevel)?.requiredXP ?? 1);
    }

    /// <summary>At the highest level, the experience still grows, but the bar stays full.</summary>
    static int GetShownExperience(PlayerExperienceData data) =>
        Math.Min(data.playerExperience, GetRequiredExperience(data.playerLevel));

    IEnumerator AnimateBar(PlayerExperienceData? before, PlayerExperienceData? after)
    {
        if (after is null)
        {
            Log.Info("Experience Data Required");
            yield break;
        }
        if (before is null)
        {
            ShowAtOnce(after);
            yield break;
        }
        if (isPostBattle)
            ShowExperienceSources(after.playerLastExperienceGain, GetRestedExperienceUsed(before, after));
        ShowAtOnce(before);
        ResetPitch();
        var shownExperience = GetShownExperience(before);
        yield return Wait.Seconds(1);
        for (var level = before.playerLevel; level < after.playerLevel; shownExperience = 0)
        {
            var required = GetRequiredExperience(level);
            SetBarToPercent(1, 1);
            SetBoostedBar(before.playerRestedExperience, shownExperience, required);
            CountUp(shownExperience, required, required);
            yield return Wait.Seconds(1);
            level++;
            SetBarToPercent(0, 0);
            SetExperienceText(0, GetRequiredExperience(level));
            SetLevel(level);
            levelUpAction?.Invoke();
            EventManager.Fire(this, new Au_XPLevelUpTick());
            ResetPitch();
        }
        Log.Info($"Before: {before.playerLevel} After: {after.playerLevel}");
        var requiredAfter = GetRequiredExperience(after.playerLevel);
        SetBoostedBar(before.playerRestedExperience, shownExperience, requiredAfter);
        SetBarToPercent(GetShownExperience(after) / (float)requiredAfter, 1);
        CountUp(shownExperience, GetShownExperience(after), requiredAfter);
        yield return Wait.Seconds(1);
    }

    /// <summary>The pitch of the ticks rises within a level. At each new level it starts again.</summary>
    void ResetPitch()
    {
        pitchMultiplier = 0;
        if (World.Audio.Find("XPTick") is { } tick)
            tick.SubItems[0].PitchShift = 0;
    }

    void ShowAtOnce(PlayerExperienceData data)
    {
        var required = GetRequiredExperience(data.playerLevel);
        SetBarToPercent(GetShownExperience(data) / (float)required, 0);
        SetExperienceText(GetShownExperience(data), required);
        SetLevel(data.playerLevel);
        SetBoostedBar(data.playerRestedExperience, GetShownExperience(data), required);
    }

    void ShowExperienceSources(int totalGain, int rested)
    {
        Show(xpItemPlayed, LocIDs.PostBattle_Played, totalGain - rested);
        if (rested > 0)
            Show(xpItemBonus, LocIDs.PostBattle_BoostExperience, rested);

        static void Show(XPItem item, LocID source, int amount)
        {
            item.SetupXPItem(source, amount);
            item.Object.SetActive(true);
        }
    }

    void CountUp(int from, int to, int required)
    {
        var shownValue = from;
        Tween.Start(Object, 1, amount =>
        {
            var value = (int)MathF.Round(float.Lerp(from, to, amount));
            if (value != shownValue)
                SetExperienceText(shownValue = value, required);
        });
    }
}
