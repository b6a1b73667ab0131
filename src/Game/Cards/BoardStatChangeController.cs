/*
 * Pops up a signed number when a fighter's life changes. SetHealth adds the amount to
 * recentChangeSum and shows the total in the damage or the healing group. If the sign is opposite
 * to the recent changes, ShowAfterPreviousChange calls SetHealth again later, so that the earlier
 * number stays readable.
 */
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;

namespace Korvu.Cards;

/// <summary>Shows how much life a fighter has just lost or gained.</summary>
public sealed class BoardStatChangeController : Component
{
    public SceneObject damagedGroup = null!, healedGroup = null!;
    public TextMesh damagedText = null!, healedText = null!;

    const float SecondsBetweenDamageAndHealing = 0.8f;

    readonly RecentChangeSum recentChangeSum = new();

    public void SetHealth(int changedAmount)
    {
        if (changedAmount == 0)
            return;
        if (recentChangeSum.HasOppositeSign(changedAmount, Time.Now))
        {
            StartRoutine(ShowAfterPreviousChange(changedAmount));
            return;
        }
        damagedGroup.SetActive(false);
        healedGroup.SetActive(false);
        var totalChange = recentChangeSum.Add(changedAmount, Time.Now);
        if (totalChange == 0)
            return;
        var (group, text) = totalChange < 0 ? (damagedGroup, damagedText) : (healedGroup, healedText);
        // Writes the plus sign too: 3 becomes "+3" and -2 becomes "-2".
        text.Text = totalChange.ToString("+0;-0");
        group.SetActive(true);
        // Stops the tweens of the previous number, whose delayed shrinking would otherwise hide
        // this one too early.
        group.KillTweens();
        group.LocalScale = new Vector3(0.2f);
        group.ScaleTo(1, 0.35f).WithEase(Ease.OutBack);
        group.ScaleTo(0, 0.2f).WithDelay(1.2f).Then(() => group.SetActive(false));
    }

    IEnumerator ShowAfterPreviousChange(int changedAmount)
    {
        yield return Wait.Seconds(SecondsBetweenDamageAndHealing);
        SetHealth(changedAmount);
    }
}
