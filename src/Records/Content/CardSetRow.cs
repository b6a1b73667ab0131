using Korvu.Records.Tables;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content;

/// <summary>A card set as designers write it.</summary>
public class CardSetRow
{
    public int id;
    public CardSetSimpleEnum kind = CardSetSimpleEnum.Trait;

    /// <summary>A trait's category: Fur, Eyes, Mouth, Clothes, Headwear or Accessory.</summary>
    public string category = "";

    /// <summary>Cards and creatures refer to the set by this name.</summary>
    public string name = "";
    public KorvuRarityEnum rarity;

    /// <summary>
    /// How the cards of this set are played, in one sentence. Designers read it before they add a card.
    /// </summary>
    public string style = "";

    /// <summary>The colour of the cards' frames, as #RRGGBB.</summary>
    public string frame = "";

    /// <summary>The colour of the light in the cards' pictures, as #RRGGBB.</summary>
    public string glow = "";

    /// <summary>The colour of the cards' icons, as #RRGGBB.</summary>
    public string figure = "";

    /// <summary>The name of the icon that decorates all cards of the set.</summary>
    public string motif = "";

    /// <summary>What the cards sound like when they are played and when they hit.</summary>
    public CardSound sound;

    public CardSetLook ToCardSetLook() => new(frame, glow, figure, motif, sound);

    public CardSet ToRecord() => new()
    {
        currentId = id,
        cardSetSimpleEnum = kind,
        traitRarity = rarity,
        uniqueName = kind == CardSetSimpleEnum.Trait ? $"Trait_{category}_{name}" : name,
        type = kind == CardSetSimpleEnum.Trait ? category : kind.ToString(),
        name = name,
        locName = $"CardSetNameID_{id}",
        locDescription = kind == CardSetSimpleEnum.Discipline ? $"CardSetDescID_{id}" : "",
    };
}
