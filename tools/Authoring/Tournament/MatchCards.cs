using Korvu.Gameplay;
using Korvu.Records.Backend;
using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>The content as the rules take it.</summary>
class MatchCards(GameTables content)
{
    readonly Dictionary<int, FullCatalogCard> cards = content.CardCatalogue.ToDictionary(record => record.currentId, record =>
    {
        var id = new PlayfabDataClasses.CardID(record.currentId, false);
        var local = new LocalCardData();
        return new FullCatalogCard(id, new Card(record, local, content.CardTypes.allCardTypes.Find(type => type.currentId == record.cardTypeId)), record, local);
    });

    public int ManaCoin { get; } = content.MatchSettings.ManaCoinCardID;

    public MatchTables Tables { get; } = new(content);

    public FullCatalogCard? Find(int id) => cards.GetValueOrDefault(id);

    public int CostOf(int id) => cards[id].card.manaCost;

    public RuntimePower PowerOf(KorvPower power) =>
        new((int)power, new() { playfabData = content.KorvPowers.playfabData.Find(row => row.korvuPowerID == (int)power)! });
}
