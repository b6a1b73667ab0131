using Korvu.Gameplay;
using Korvu.Records.Backend;
using Varnkit;

namespace Korvu.Records.Content;

public class CardRow
{
    public int id;
    public string name = "";
    public string set = "";
    public GameEnums.CardTypesEnum type;
    public GameEnums.CardRarityEnum rarity;

    public int cost;
    public int attack;

    /// <summary>For a weapon, this is its durability.</summary>
    public int life;
    public List<GameEnums.CardPassivesEnum> keywords = [];
    public List<AbilityRow> abilities = [];

    /// <summary>The limit for a deck, with standard and gold copies together.</summary>
    public int maxCopies = 2;

    /// <summary>Whether players get the card when they choose the discipline of the card's set.</summary>
    public bool starter;

    /// <summary>The name of the icon that stands for the card where its picture is not shown.</summary>
    public string icon = "";
    public string background = "";
    public CardPictureRow picture = new();
    public CardVisualEffects visuals = new();

    /// <summary>Automatic decks take cards with priority 1 first, then 2 and so on, and those with 0 last.</summary>
    public int priority;

    public PlayfabDataClasses.PlayfabCardData ToCardRules(CardType cardType, CardSet cardSet) => new()
    {
        currentId = id,
        cardTypeId = cardType.currentId,
        cardSetID = cardSet.currentId,
        cardRarityID = (int)rarity,
        maxCopies = maxCopies,
        costs = [new() { statId = (int)GameEnums.PlayerStatsEnum.Mana, value = cost }],
        keywords = keywords.ConvertAll(keyword => (int)keyword),
        stats = cardType.stats.ConvertAll(stat => new PlayfabDataClasses.PlayfabCardData.Stat
        {
            statId = stat.currentId,
            originalValue = stat.cardStatType == GameEnums.CardStatsEnum.Attack ? attack : life,
            minValue = stat.minValue,
            maxValue = stat.maxValue,
            baseZero = stat.baseZero,
        }),
        abilityData = abilities.ConvertAll(ability => ability.ToAbilityData()),
        baseDisciplineCard = starter,
    };

    public LocalCardData ToLocalData() => new()
    {
        currentID = id,
        name = name,
        locName = $"CardNameID_{id}",
        locDescription = $"CardDescID_{id}",
        cardPortrait = icon,
        cardBackGroundImage = background,
        visuals = visuals,

        // A card without abilities has no text. Card faces only check whether this field is empty.
        description = abilities.Count > 0 ? $"CardDescID_{id}" : "",
    };
}
