using Korvu.Records.Tables;
using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

/// <summary>Tests that the referee refuses forbidden requests from the devices.</summary>
public class ForbiddenRequestTests
{
    const int ManaCoinId = 100;

    readonly Battle battle = new();

    [Fact]
    public void A_device_can_only_act_for_its_own_player_and_in_his_turn()
    {
        battle.Player.playerInfo = new Seat(5, belongsToThisDevice: true);
        battle.Opponent.playerInfo = new Seat(6, belongsToThisDevice: false);
        Assert.Equal(battle.Player, battle.State.GetActingPlayer(battle.Player.photonID, actorNumber: 5));
        Assert.Null(battle.State.GetActingPlayer(battle.Player.photonID, actorNumber: 6));
        Assert.Null(battle.State.GetActingPlayer(battle.Opponent.photonID, actorNumber: 6));
        Assert.Null(battle.State.GetActingPlayer(99, actorNumber: 5));
    }

    /// <summary>
    /// The deck contains one copy of card 100 (the mana coin), two of card 101 and three of card 102. Only the player
    /// who has the second turn gets the coin.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { 101, 101, 102 }, true)]
    [InlineData(true, new[] { 101, 102 }, false)]
    [InlineData(true, new[] { 101, 101, 101 }, false)]
    [InlineData(true, new[] { 101, 102, 103 }, false)]
    [InlineData(true, new[] { 101, 102, ManaCoinId }, false)]
    [InlineData(false, new[] { 101, 102, 102, 102, ManaCoinId }, true)]
    [InlineData(false, new[] { 101, 101, 102, 102, 102 }, false)]
    public void A_starting_hand_has_the_right_number_of_cards_from_the_deck(
        bool hasFirstTurn, int[] chosenIds, bool isAllowed)
    {
        foreach (var copyCount in new[] { 1, 2, 3 })
        {
            var card = new CardID(battle.DefineFighter(1, 1), false);
            for (var i = 0; i < copyCount; i++) battle.Player.CreateCardAndAddToDeck(card);
        }
        var settings = new GameInteractionSettings { ManaCoinCardID = ManaCoinId };
        CardID[] cards = [.. chosenIds.Select(id => new CardID(id, false))];
        Assert.Equal(isAllowed, battle.Player.MayStartWith(cards, hasFirstTurn, settings));

        // A player can choose his starting hand only once.
        new MoveSpecificCardsAction(0, 1, GameActionTarget.CurrentPlayer, cards, true).Execute(battle.State);
        Assert.False(battle.Player.MayStartWith(cards, hasFirstTurn, settings));
    }
}
