namespace Varnkit;

/// <summary>Currently unused.</summary>
public class CardWithKeywordCondition : CardCondition
{
    public int keywordId;

    public override bool IsTrue(RuntimeCard card) => card.keywords.Exists(keyword => keyword.passiveId == keywordId);
}
