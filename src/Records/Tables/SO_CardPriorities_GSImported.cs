namespace Korvu.Records.Tables;

public class SO_CardPriorities_GSImported : SO_GoogleSheetImporterBase
{
    /// <summary>
    /// The priority of each card when the game completes a deck. The index is the card's id. Cards with the lowest
    /// number are added first, but cards with 0 are added last, in random order.
    /// </summary>
    public int[] cardPriorities = [];

    public int[] CardPriorityList => cardPriorities;
}
