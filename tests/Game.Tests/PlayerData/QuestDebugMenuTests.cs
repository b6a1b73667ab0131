/*
 * Checks the debug menu's group of editable quest rows. The constructor picks two quests with
 * different statistics, builds a group with two rows, sets the permitted id range and then fills
 * the rows with the old quest. The tests type an id into a row, end the edit and look at the row
 * and at the group's results, which map a statistic to a quest id.
 */
using Korvu.Engine.Text;
using Korvu.Game.DebugMenu;

namespace Korvu.Game.Tests.PlayerData;

public sealed class QuestDebugMenuTests : IDisposable
{
    readonly World world = new();
    readonly AllPlayfabQuestData.PlayfabQuestData oldQuest, newQuest;
    readonly QuestDebugItemGroup group;

    public QuestDebugMenuTests()
    {
        new QuestsService().InitEssentials();
        var quests = QuestsService.instance.localQuestData.allPlayfabQuestData;
        (oldQuest, newQuest) = (quests[0], quests.First(quest => quest.trackedStat != quests[0].trackedStat));
        group = new SceneObject("daily")
            .Add<QuestDebugItemGroup>(newGroup => newGroup.questDebugItems = [CreateRow(), CreateRow()]);
        // The order of the ids is not assumed, so the smaller one becomes the lower bound.
        group.questIDRange =
            (Math.Min(oldQuest.questID, newQuest.questID), Math.Max(oldQuest.questID, newQuest.questID));
        // Three active quests meet only two rows, so the setup also covers a surplus. All of them
        // are the old quest, which is why the results collapse to one entry.
        group.Setup(new AllTrackedQuestData.TrackedQuestType
        {
            allActiveQuests = Enumerable.Range(0, 3).ToDictionary(
                index => index, _ => new AllTrackedQuestData.TrackedQuestData { playfabQuestData = oldQuest }),
        });
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Only_one_quest_is_returned_for_each_statistic() => Assert.Single(group.GetResults());

    [Fact]
    public void A_quest_is_not_replaced_if_the_new_id_is_outside_the_range()
    {
        var row = group.questDebugItems[1];
        // The number can still be parsed but lies above the range, so the row must go back to the
        // old id.
        EnterId(row, $"{int.MaxValue}");
        Assert.False(row.edited);
        Assert.Equal($"{oldQuest.questID}", row.inputField.Text);
    }

    [Fact]
    public void A_quest_is_replaced_if_the_new_id_is_within_the_range()
    {
        var row = group.questDebugItems[1];
        EnterId(row, $"{newQuest.questID}");
        Assert.Equal(newQuest.questID, group.GetResults()[newQuest.trackedStat]);
        Assert.StartsWith($"({newQuest.trackedStat}) ", row.descriptionText.Text);
    }

    static void EnterId(QuestDebugItem row, string id)
    {
        row.inputField.Text = id;
        // Setting the text alone doesn't end the edit, so the handler is called directly.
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
