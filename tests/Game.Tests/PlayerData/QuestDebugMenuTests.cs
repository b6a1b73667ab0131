using Korvu.Engine.Text;
using Korvu.Game.DebugMenu;

namespace Korvu.Game.Tests.PlayerData;

public sealed class QuestDebugMenuTests : IDisposable
{
    readonly World world = new();

    public QuestDebugMenuTests() => new QuestsService().InitEssentials();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_quest_can_be_replaced_only_by_one_within_the_id_range()
    {
        var quests = QuestsService.instance.localQuestData.allPlayfabQuestData;
        var (oldQuest, newQuest) = (quests[0], quests.First(quest => quest.trackedStat != quests[0].trackedStat));
        var group = new SceneObject("daily")
            .Add<QuestDebugItemGroup>(newGroup => newGroup.questDebugItems = [CreateRow(), CreateRow()]);
        group.questIDRange =
            (Math.Min(oldQuest.questID, newQuest.questID), Math.Max(oldQuest.questID, newQuest.questID));
        group.Setup(new AllTrackedQuestData.TrackedQuestType
        {
            allActiveQuests = Enumerable.Range(0, 3).ToDictionary(
                index => index, _ => new AllTrackedQuestData.TrackedQuestData { playfabQuestData = oldQuest }),
        });
        Assert.Single(group.GetResults());

        EnterId(group.questDebugItems[1], $"{int.MaxValue}");
        Assert.False(group.questDebugItems[1].edited);
        Assert.Equal($"{oldQuest.questID}", group.questDebugItems[1].inputField.Text);
        EnterId(group.questDebugItems[1], $"{newQuest.questID}");
        Assert.Equal(newQuest.questID, group.GetResults()[newQuest.trackedStat]);
        Assert.StartsWith($"({newQuest.trackedStat}) ", group.questDebugItems[1].descriptionText.Text);
    }

    static void EnterId(QuestDebugItem row, string id)
    {
        row.inputField.Text = id;
        row.OnEndEdit();
    }

    static QuestDebugItem CreateRow()
    {
        var rowObject = new SceneObject("row");
        return rowObject.Add<QuestDebugItem>(row => (row.inputField, row.descriptionText, row.highlightImage) =
            (new SceneObject("id", rowObject).Add<TextField>(),
                new SceneObject("description", rowObject).Add<TextMesh>(), rowObject.Add<Image>()));
    }
}
