namespace Korvu.Records.Tables;

public class SO_CardPriorities_GSImported : SO_GoogleSheetImporterBase
{
    /// <summary>By card id: which cards an automatic deck takes first; 0 for no preference.</summary>
    public int[] cardPriorities = [];

    public int[] CardPriorityList => cardPriorities;
}
