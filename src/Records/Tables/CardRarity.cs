/*
 * Gives a card rarity an id and a name beside its enum value.
 */
using Korvu.Records;

namespace Varnkit;

public class CardRarity
{
    public int currentId;
    public string name = "";
    public GameEnums.CardRarityEnum rarityType;
}
