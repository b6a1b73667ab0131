namespace Korvu.Records.Tables;

public class SO_CardPriorities_GSImported : SO_GoogleSheetImporterBase
{
    /// <summary>
    /// The priority of each card, by card id, when the game completes a deck. The lowest number comes first. 0 stands
    /// for a random priority.
    /// </summary>
    public int[] cardPriorities = [];

    public int[] CardPriorityList => cardPriorities;
}
