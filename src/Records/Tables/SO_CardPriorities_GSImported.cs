namespace Korvu.Records.Tables;

public class SO_CardPriorities_GSImported : SO_GoogleSheetImporterBase
{
    /// <summary>By card id: the order in which automatic decks take cards. 0 means no preference.</summary>
    public int[] cardPriorities = [];

    public int[] CardPriorityList => cardPriorities;
}
