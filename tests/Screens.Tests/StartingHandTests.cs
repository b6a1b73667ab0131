using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.Before;

namespace Korvu.Screens.Tests;

public sealed class StartingHandTests : IDisposable
{
    static readonly (CardID, bool, int)[] Offers = [(Card(1), false, 5), (Card(2), true, 9), (Card(3), false, 1),
        (Card(4), false, 3), (Card(5), false, 2)];

    readonly World world = new();

    public StartingHandTests() => new SceneObject("Settings").Add<SettingsManager>();

    static int Coin => SettingsManager.Instance.GameInteractionSettings.ManaCoinCardID;

    [Fact]
    public void A_hand_that_is_not_chosen_in_time_is_completed_with_the_cheapest_cards() =>
        Assert.Equal([Card(2), Card(3), Card(5)], PNL_HandSelection.CompleteHand(Offers, 3, isStartingPlayer: true));

    [Fact]
    public void The_second_player_gets_the_coin_as_the_last_card() =>
        Assert.Equal([Card(2), Card(3), Card(5), Card(4), Card(Coin)],
            PNL_HandSelection.CompleteHand(Offers, 4, isStartingPlayer: false));

    [Fact]
    public void No_card_is_offered_more_often_than_the_deck_has_it()
    {
        var deck = new Deck(1, [Card(1), Card(1), Card(2), Card(3), Card(Coin)]);
        for (var i = 0; i < 20; i++)
            Assert.Equal([Card(1), Card(1), Card(2), Card(3)], PNL_HandSelection.DrawOffers(deck).OrderBy(card => card.id));
    }

    public void Dispose() => world.Dispose();

    static CardID Card(int id) => new(id, false);
}
