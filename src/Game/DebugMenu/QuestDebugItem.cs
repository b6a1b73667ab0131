/*
 * Lets a developer swap one tracked quest for another by typing its id. Setup fills the row and
 * sets the allowed range; submitting the text field runs OnEndEdit, which either takes over the
 * quest with that id or restores the last accepted one. The group later reads the outcome from
 * quest.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.DebugMenu;

/// <summary>Currently unused.</summary>
public sealed class QuestDebugItem : Component
{
    public TextField inputField = null!;
    public TextMesh descriptionText = null!;
    public Image highlightImage = null!;
    Vector2 questIDRange;

    public int oldID { get; private set; }

    public int curID { get; private set; }

    public bool edited { get; private set; }

    public AllPlayfabQuestData.PlayfabQuestData? quest { get; private set; }

    public void Setup(AllTrackedQuestData.TrackedQuestData _quest, Vector2 _questIDRange)
    {
        (questIDRange, quest, edited) = (_questIDRange, _quest.playfabQuestData, false);
        // Reads the quest assigned just above, so that assignment has to come first. Without quest
        // data, both ids and the shown statistic become 0.
        oldID = curID = quest?.questID ?? 0;
        highlightImage.Color = Color.White;
        SetFields(curID, quest?.trackedStat ?? 0);
    }

    public void SetFields(int id, int trackedStat)
    {
        inputField.Text = $"{id}";
        var localQuest = QuestsService.instance.localQuestData.allLocalQuestData.Find(row => row.questID == id);
        descriptionText.Text = $"({trackedStat}) {localQuest?.questDescription}";
    }

    public void OnEndEdit()
    {
        // Text that is not a number yields 0, which then has to pass the same checks as a typed
        // id.
        _ = int.TryParse(inputField.Text, out var id);
        if (id != curID && id >= questIDRange.X && id <= questIDRange.Y
            && QuestsService.instance.localQuestData.allPlayfabQuestData
                .Find(row => row.questID == id) is { } newQuest)
        {
            (curID, edited, quest) = (id, true, newQuest);
            SetFields(curID, newQuest.trackedStat);
            highlightImage.Color = new Color(1, 0, 0);
        }
        // Runs in every case, so with a range of 10 to 20, a typed 99 turns back into curID.
        inputField.Text = $"{curID}";
    }

    protected override void OnCreate() => inputField.OnSubmitted += _ => OnEndEdit();
}
