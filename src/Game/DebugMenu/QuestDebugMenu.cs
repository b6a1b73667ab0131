/*
 * Shows the daily and weekly quests in two groups of editable rows, and sends the chosen quests to
 * the server. Setup distributes the tracked quests by type. Save collects both groups again,
 * checks that they are complete, and reports each outcome in resultText.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.DebugMenu;

/// <summary>Currently unused.</summary>
public sealed class QuestDebugMenu : Component
{
    const int QuestsPerPeriod = 4;

    public TextMesh resultText = null!;
    public QuestDebugItemGroup dailyGroup = null!, weeklyGroup = null!;

    public void Setup()
    {
        var quests = QuestsService.instance.GetTrackData().allQuests;
        dailyGroup.Setup(quests[QuestTypes.Daily]);
        weeklyGroup.Setup(quests[QuestTypes.Weekly]);
        resultText.Text = "";
    }

    public void OnClick_Save() => Save().Forget();

    public async Task Save()
    {
        var (daily, weekly) = (dailyGroup.GetResults(), weeklyGroup.GetResults());
        // Each map has one entry per statistic, so the statistics 3, 3, 5 and 7 give three entries
        // instead of four. A row without a quest also lowers the count. Nothing is sent then.
        if (daily.Count != QuestsPerPeriod || weekly.Count != QuestsPerPeriod)
        {
            resultText.Text = "Cant save due to tracked conflicting tracked stats";
            return;
        }
        resultText.Text = "Saving";
        var saved = await ServerService.User.UserPlayerData.UpdateQuestsDebug(new UpdateQuestDataDebug(daily, weekly));
        resultText.Text = saved ? "Saved successfuly" : "Failed to save new quests";
    }

    public void UI_ClosePanel()
    {
        if (Service.TryGet<DebugService>().NullIfDestroyed() is { } service)
            service.debugMode = true;
        Object.SetActive(false);
    }
}
