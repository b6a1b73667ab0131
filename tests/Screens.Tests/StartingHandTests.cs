using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.Before;

namespace Korvu.Screens.Tests;

public sealed class StartingHandTests : IDisposable
{
    static readonly (CardID, bool, int)[] Offers = [(CreateCard(1), false, 5), (CreateCard(2), true, 9),
        (CreateCard(3), false, 1),
        (CreateCard(4), false, 3), (CreateCard(5), false, 2)];

    readonly World world = new();

    public StartingHandTests() => new SceneObject("Settings").Add<SettingsManager>();

    static int CoinId => SettingsManager.Instance.GameInteractionSettings.ManaCoinCardID;

    [Fact]
    public void The_cheapest_cards_are_chosen_when_the_time_is_over() =>
        Assert.Equal([CreateCard(2), CreateCard(3), CreateCard(5)],
            PNL_HandSelection.CompleteHand(Offers, 3, isStartingPlayer: true));

    [Fact]
    public void The_second_player_gets_the_coin_as_the_last_card() =>
        Assert.Equal([CreateCard(2), CreateCard(3), CreateCard(5), CreateCard(4), CreateCard(CoinId)],
            PNL_HandSelection.CompleteHand(Offers, 4, isStartingPlayer: false));

    [Fact]
    public void Each_card_is_offered_at_most_as_often_as_the_deck_contains_it()
    {
        var deck = new Deck(1, [CreateCard(1), CreateCard(1), CreateCard(2), CreateCard(3), CreateCard(CoinId)]);
        for (var i = 0; i < 20; i++)
            Assert.Equal([CreateCard(1), CreateCard(1), CreateCard(2), CreateCard(3)],
                PNL_HandSelection.DrawOffers(deck).OrderBy(card => card.id));
    }

    public void Dispose() => world.Dispose();

    static CardID CreateCard(int id) => new(id, false);
}
