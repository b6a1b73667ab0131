namespace Varnkit;

/// <summary>Currently unused, because no card has a condition.</summary>
public class CardWithoutKeywordCondition : CardCondition
{
    public int keywordId;

    public override bool IsTrue(RuntimeCard card) => !card.keywords.Exists(keyword => keyword.passiveId == keywordId);
}
