using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>All standard copies of a card share one instance, and all gold copies another.</summary>
public class Card
{
    public PlayfabCardData _playfabData;
    public LocalCardData _localData;
    public CardID currentId;
    public int cardTypeId;
    public CardType? cardType;
    public int cardSetID;
    public int cardRarityID;
    public string name = "";
    public string locName = "";
    public List<PayResourceCost> costs = [];
    public List<Stat> stats = [];
    public List<RuntimePassive> keywords = [];
    public List<AbilityPlayfabData> abilityData = [];
    internal EnumSet<TriggerTypes> triggers;
    public string cardImage = "";
    public string cardBackGround = "";
    public CardVisualEffects visuals = new();

    public int maxCopies;
    public string bodyText = "";
    public bool baseDiscipline;

    public Card(PlayfabCardData playfabData, LocalCardData localData, CardType? cardType)
    {
        this.cardType = cardType;
        _playfabData = playfabData;
        _localData = localData;
        SetPlayfabData();
        SetLocalData();
    }

    public int manaCost => costs.Find(static cost => cost.statId == (int)PlayerStatsEnum.Mana)?.value ?? 0;

    /// <summary>Whether players receive the card with its discipline, and can neither craft nor scrap it.</summary>
    public bool IsBaseDiscpline => baseDiscipline && !currentId.isGold;

    void SetPlayfabData()
    {
        currentId = new CardID(_playfabData.currentId, _isGold: false);
        cardTypeId = _playfabData.cardTypeId;
        cardSetID = _playfabData.cardSetID;
        cardRarityID = _playfabData.cardRarityID;
        maxCopies = _playfabData.maxCopies;
        baseDiscipline = _playfabData.baseDisciplineCard;
        foreach (var cost in _playfabData.costs)
            costs.Add(new PayResourceCost { statId = cost.statId, value = cost.value });
        foreach (var keyword in _playfabData.keywords)
            keywords.Add(new RuntimePassive(keyword, RuntimePassive.PERMANENT, delay: 0));
        abilityData = _playfabData.abilityData;
        foreach (var data in abilityData)
            if (new RuntimeAbility(data) is { effect: not null } ability) triggers = triggers.With(ability.triggerType);
        foreach (var stat in _playfabData.stats) stats.Add(new Stat(stat));
    }

    void SetLocalData()
    {
        name = _localData.name;
        locName = _localData.locName;
        cardImage = _localData.cardPortrait;
        cardBackGround = _localData.cardBackGroundImage;
        bodyText = _localData.description;
        visuals = _localData.visuals;
    }
}
