/*
 * Checks how PNL_HandSelection completes a starting hand and which cards of a deck it offers. The
 * world is created before the constructor adds the SettingsManager, and ManaCoinCardId can be read
 * only after that.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.PreBattle;

namespace Korvu.Screens.Tests;

public sealed class StartingHandTests : IDisposable
{
    /// <summary>
    /// Card 2 alone is selected and costs the most, so a choice by cost alone would lose it. The
    /// others rank by cost as 3, 5, 4, 1.
    /// </summary>
    static readonly (CardID Id, bool IsSelected, int Cost)[] OfferedCards =
    [
        (CreateCardId(1), false, 5), (CreateCardId(2), true, 9), (CreateCardId(3), false, 1),
        (CreateCardId(4), false, 3), (CreateCardId(5), false, 2),
    ];

    readonly World world = new();

    public StartingHandTests() => new SceneObject("Settings").Add<SettingsManager>();

    static int ManaCoinCardId => SettingsManager.Instance.GameInteractionSettings.ManaCoinCardID;

    [Fact]
    public void If_too_few_cards_are_selected_the_cheapest_others_complete_the_hand() =>
        Assert.Equal([CreateCardId(2), CreateCardId(3), CreateCardId(5)],
            PNL_HandSelection.CompleteHand(OfferedCards, handSizeWithoutCoin: 3, isStartingPlayer: true));

    /// <summary>
    /// The hand size leaves out the coin: four cards are asked for, and five come back with the
    /// coin last.
    /// </summary>
    [Fact]
    public void The_second_player_also_gets_the_mana_coin() =>
        Assert.Equal(
            [CreateCardId(2), CreateCardId(3), CreateCardId(5), CreateCardId(4), CreateCardId(ManaCoinCardId)],
            PNL_HandSelection.CompleteHand(OfferedCards, handSizeWithoutCoin: 4, isStartingPlayer: false));

    [Fact]
    public void A_small_deck_is_offered_completely_except_for_the_mana_coin()
    {
        // Both copies of card 1 must be offered, so duplicates count as separate cards.
        var deck = new Deck(_korvuID: 1,
            [CreateCardId(1), CreateCardId(1), CreateCardId(2), CreateCardId(3), CreateCardId(ManaCoinCardId)]);
        // The offered cards are picked at random.
        for (var i = 0; i < 20; i++)
            Assert.Equal([CreateCardId(1), CreateCardId(1), CreateCardId(2), CreateCardId(3)],
                PNL_HandSelection.PickOfferedCards(deck).OrderBy(cardId => cardId.id));
    }

    public void Dispose() => world.Dispose();

    static CardID CreateCardId(int id) => new(id, _isGold: false);
}
