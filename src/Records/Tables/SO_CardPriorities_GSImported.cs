namespace Korvu.Records.Tables;

public class SO_CardPriorities_GSImported : SO_GoogleSheetImporterBase
{
    /// <summary>
    /// The priority of each card, by card id, when the game completes a deck. The lowest number comes first, but cards
    /// with 0 come last, in random order.
    /// </summary>
    public int[] cardPriorities = [];

    public int[] CardPriorityList => cardPriorities;
}
