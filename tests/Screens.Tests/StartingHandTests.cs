using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.Before;

namespace Korvu.Screens.Tests;

public sealed class StartingHandTests : IDisposable
{
    static readonly (CardID Id, bool IsSelected, int Cost)[] OfferedCards =
    [
        (CreateCard(1), false, 5), (CreateCard(2), true, 9), (CreateCard(3), false, 1), (CreateCard(4), false, 3),
        (CreateCard(5), false, 2),
    ];

    readonly World world = new();

    public StartingHandTests() => new SceneObject("Settings").Add<SettingsManager>();

    static int ManaCoinId => SettingsManager.Instance.GameInteractionSettings.ManaCoinCardID;

    [Fact]
    public void The_cheapest_cards_complete_the_hand_when_the_time_is_over() =>
        Assert.Equal([CreateCard(2), CreateCard(3), CreateCard(5)],
            PNL_HandSelection.CompleteHand(OfferedCards, 3, isStartingPlayer: true));

    [Fact]
    public void The_second_player_also_gets_the_mana_coin() =>
        Assert.Equal([CreateCard(2), CreateCard(3), CreateCard(5), CreateCard(4), CreateCard(ManaCoinId)],
            PNL_HandSelection.CompleteHand(OfferedCards, 4, isStartingPlayer: false));

    [Fact]
    public void Each_card_copy_in_a_small_deck_is_offered_once_except_the_mana_coin()
    {
        var deck = new Deck(1, [CreateCard(1), CreateCard(1), CreateCard(2), CreateCard(3), CreateCard(ManaCoinId)]);
        for (var i = 0; i < 20; i++)
            Assert.Equal([CreateCard(1), CreateCard(1), CreateCard(2), CreateCard(3)],
                PNL_HandSelection.PickOfferedCards(deck).OrderBy(card => card.id));
    }

    public void Dispose() => world.Dispose();

    static CardID CreateCard(int id) => new(id, false);
}
