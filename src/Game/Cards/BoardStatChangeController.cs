using Korvu.Engine.Text;
using Korvu.Engine.Tweens;

namespace Korvu.Cards;

/// <summary>Shows how much life a fighter has just lost or gained.</summary>
public sealed class BoardStatChangeController : Component
{
    public SceneObject damagedGroup = null!, healedGroup = null!;
    public TextMesh damagedText = null!, healedText = null!;

    const float ReadingTime = 0.8f;

    readonly RecentChangeSum recentChanges = new();

    public void SetHealth(int changedAmount)
    {
        if (changedAmount == 0)
            return;
        if (recentChanges.IsReversedBy(changedAmount, Time.Now))
        {
            StartRoutine(ShowChangeLater(changedAmount));
            return;
        }
        damagedGroup.SetActive(false);
        healedGroup.SetActive(false);
        var change = recentChanges.Add(changedAmount, Time.Now);
        if (change == 0)
            return;
        var (group, text) = change < 0 ? (damagedGroup, damagedText) : (healedGroup, healedText);
        text.Text = change.ToString("+0;-0");
        group.SetActive(true);
        group.KillTweens();
        group.LocalScale = new Vector3(0.2f);
        group.ScaleTo(1, 0.35f).WithEase(Ease.OutBack);
        group.ScaleTo(0, 0.2f).WithDelay(1.2f).Then(() => group.SetActive(false));
    }

    /// <summary>Waits, so that the player can read the previous change first.</summary>
    IEnumerator ShowChangeLater(int changedAmount)
    {
        yield return Wait.Seconds(ReadingTime);
        SetHealth(changedAmount);
    }
}
