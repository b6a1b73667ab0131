namespace Korvu.Records.Tables;

public class SO_CardPriorities_GSImported : SO_GoogleSheetImporterBase
{
    /// <summary>The order in which cards are added to automatic decks, by card id. 0 means no preference.</summary>
    public int[] cardPriorities = [];

    public int[] CardPriorityList => cardPriorities;
}
