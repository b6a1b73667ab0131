/*
 * Keeps quests in two separate lists: the texts, and the playfab data of the quests.
 */
using Korvu.Records.Backend;

namespace Korvu.Records.Tables;

public class SO_QuestData_GSImported : SO_GoogleSheetImporterBase
{
    public List<LocalQuestData> allLocalQuestData = [];
    public List<PlayfabDataClasses.AllPlayfabQuestData.PlayfabQuestData> allPlayfabQuestData = [];
}
