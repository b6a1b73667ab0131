/*
 * Counts the player's experience up, point by point, after a match. AddTo builds the frame with
 * three bars laid over each other; ShowXPBar turns the two user records into running totals, fills
 * the reason items and starts CountUp, which calls ShowExperience at a fixed pace and then
 * switches the buttons. Levels are treated as one continuous total, so a level-up is simply the
 * total passing a multiple of levelIncrement.
 */
using Korvu.Engine.Tweens;
using Korvu.UI;

namespace Korvu.Game.Screens.Results;

public sealed class XPBar : Component
{
    /// <summary>
    /// Also the length of each bar's tween, so one growth step ends about when the next point is
    /// shown; 15 points take 1.5 seconds.
    /// </summary>
    const float SecondsPerPoint = 0.1f;
    const int StreakBonusPerVictory = 2;

    /// <summary>The experience that each level needs.</summary>
    public int levelIncrement = 20;

    UILocLabelTextMesh currentLevelText = null!, currentXPText = null!;
    Bar currentXPBar = null!, newXPBar = null!, bonusXPBar = null!;
    XPItem xpItemPlayed = null!, xpItemVictory = null!, xpItemBonus = null!;
    SceneObject nextButton = null!, rewardsButton = null!;
    int startingXP, rewards;

    /// <summary>The experience after the match, first without the bonus and then with the bonus.</summary>
    int[] endingXP = [0, 0];

    public void ShowXPBar(UserCoreData previousUserData, UserCoreData newUserData)
    {
        // The new total already contains the bonus, so it is subtracted to split the gain. With
        // totals 55 and 68 and a streak of 2, the bonus is 4, endingXP is [64, 68] and the items
        // show 9 and 4.
        var bonus = StreakBonusPerVictory * newUserData.playerStatsData.victoryStreak;
        var totalExperience = GetTotalExperience(newUserData);
        startingXP = GetTotalExperience(previousUserData);
        endingXP = [totalExperience - bonus, totalExperience];
        // A streak of zero counts as a defeat. The played and victory items sit at the same place,
        // so this call switches on only one of them.
        if (bonus != 0)
        {
            ShowItem(xpItemVictory, LocIDs.PostBattle_Victory, totalExperience - bonus - startingXP);
            ShowItem(xpItemBonus, LocIDs.PostBattle_VictoryStreakBonus, bonus);
        }
        else
            ShowItem(xpItemPlayed, LocIDs.PostBattle_Defeat, totalExperience - startingXP);
        rewards = 0;
        StartRoutine(CountUp());

        static void ShowItem(XPItem item, LocID reasonId, int amount)
        {
            item.SetupXPItem(reasonId, amount);
            item.Object.SetActive(true);
        }

        // Level 2 with 15 points and 20 points per level gives 2 * 20 + 15 = 55.
        int GetTotalExperience(UserCoreData data) =>
            data.playerExperienceData.playerExperience + data.playerExperienceData.playerLevel * levelIncrement;
    }

    IEnumerator CountUp()
    {
        for (var xp = startingXP; xp < endingXP[1]; xp++)
        {
            ShowExperience(xp);
            yield return Wait.Seconds(SecondsPerPoint);
        }
        nextButton.SetActive(true);
        rewardsButton.SetActive(rewards > 0);
    }

    void ShowExperience(int xp)
    {
        var (level, points) = (xp / levelIncrement, xp % levelIncrement);
        var fillAmount = (float)points / levelIncrement;
        // The first call puts the bars at the same fill. Later, a fill of up to 0.1, as after a
        // level-up, empties them before the next growth.
        if (fillAmount <= 0.1f || xp == startingXP)
            foreach (var bar in (ReadOnlySpan<Bar>)[currentXPBar, newXPBar, bonusXPBar])
                bar.Amount = xp == startingXP ? fillAmount : 0;
        if (xp != startingXP)
        {
            // Up to the total without bonus the new bar grows; beyond it the bonus bar does, and
            // shows past the end of the bars in front.
            var growingBar = xp > endingXP[0] ? bonusXPBar : newXPBar;
            var initialAmount = growingBar.Amount;
            Tween.Start(growingBar.Object, SecondsPerPoint,
                progress => growingBar.Amount = initialAmount + (fillAmount - initialAmount) * progress);
        }
        currentLevelText.SetTextDirectly($"Level {level}");
        currentXPText.SetTextDirectly($"{points}/{levelIncrement}XP");
    }

    internal static XPBar AddTo(SceneObject parent, Action openRematchScreen, Action showRewards)
    {
        var frame = parent.AddFrame(LocIDs.PostBattle_XP, out _, Palette.Violet);
        frame.Area.Place(new(0.5f), default, new(1100, 560));
        return frame.Object.Add<XPBar>(xpBar =>
        {
            var content = frame.Object;
            xpBar.currentLevelText = content.AddText("", TextStyle.PaperTitle with { Size = 60 });
            xpBar.currentLevelText.Area.Place(new(0.5f, 1), new(0, -90), new(900, 80));
            // The bonus bar is filled the furthest, so it must be added first. Bars added later are in front of it.
            (xpBar.bonusXPBar, xpBar.newXPBar, xpBar.currentXPBar) =
                (AddBar(Tone.Blue), AddBar(Tone.Green), AddBar(Tone.Gold));
            // The bars share one place, so the images of the front ones are off to keep the bonus
            // bar behind them visible.
            xpBar.newXPBar.Get<Image>()!.Enabled = xpBar.currentXPBar.Get<Image>()!.Enabled = false;
            xpBar.currentXPText = content.AddText("", TextStyle.Caption);
            xpBar.currentXPText.Area.Place(new(0.5f), new(0, 40), new(900, 76));
            (xpBar.xpItemPlayed, xpBar.xpItemVictory, xpBar.xpItemBonus) =
                (content.AddXPItem(new(60, -380), Tone.Plum), content.AddXPItem(new(60, -380), Tone.Plum),
                    content.AddXPItem(new(560, -380), Tone.Plum));
            var buttons = content.AddButtonRow();
            (xpBar.rewardsButton, xpBar.nextButton) =
                (buttons.AddButton(LocIDs.LevelUp_Rewards, Tone.Blue, showRewards).Object,
                    buttons.AddButton(LocIDs.Confirm_Next, Tone.Gold, openRematchScreen).Object);
            xpBar.rewardsButton.SetActive(false);
            xpBar.nextButton.SetActive(false);

            Bar AddBar(Tone tone)
            {
                var bar = content.AddBar(tone);
                bar.Area.Place(new(0.5f), new(0, 40), new(940, 76));
                return bar;
            }
        });
    }
}
