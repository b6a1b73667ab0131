using Korvu.Records.Tables;
using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

public class ForbiddenRequestTests
{
    const int ManaCoinId = 100;

    static readonly GameInteractionSettings Settings = new() { ManaCoinCardID = ManaCoinId };

    readonly Battle battle = new();

    [Fact]
    public void Only_the_device_of_the_active_player_can_act()
    {
        battle.Player.playerInfo = new StubPlayer(5, belongsToThisDevice: true);
        battle.Opponent.playerInfo = new StubPlayer(6, belongsToThisDevice: false);
        Assert.Equal(battle.Player, battle.State.GetPlayerIfActive(battle.Player.photonID, senderDeviceNumber: 5));
        Assert.Null(battle.State.GetPlayerIfActive(battle.Player.photonID, senderDeviceNumber: 6));
        Assert.Null(battle.State.GetPlayerIfActive(battle.Opponent.photonID, senderDeviceNumber: 6));
        Assert.Null(battle.State.GetPlayerIfActive(playerID: 99, senderDeviceNumber: 5));
    }

    [Theory]
    // The deck has a mana coin, card 101 twice and card 102 three times.
    [InlineData(true, new[] { 101, 101, 102 }, true)]
    [InlineData(true, new[] { 101, 102 }, false)]
    [InlineData(true, new[] { 101, 101, 101 }, false)]
    [InlineData(true, new[] { 101, 102, 103 }, false)]
    [InlineData(true, new[] { 101, 102, ManaCoinId }, false)]
    // The player with the second turn starts with one more card and the mana coin.
    [InlineData(false, new[] { 101, 102, 102, 102, ManaCoinId }, true)]
    [InlineData(false, new[] { 101, 101, 102, 102, 102 }, false)]
    public void A_starting_hand_must_have_the_right_number_of_cards_from_the_deck(
        bool hasFirstTurn, int[] chosenIds, bool isAllowed)
    {
        FillDeck();
        Assert.Equal(isAllowed, battle.Player.MayStartWith(ToCardIds(chosenIds), hasFirstTurn, Settings));
    }

    [Theory]
    [InlineData(true, new[] { 101, 101, 102 })]
    [InlineData(false, new[] { 101, 102, 102, 102, ManaCoinId })]
    public void A_player_can_choose_a_starting_hand_only_once(bool hasFirstTurn, int[] chosenIds)
    {
        FillDeck();
        var cardIds = ToCardIds(chosenIds);
        new MoveSpecificCardsAction((int)GameZonesEnum.Deck, (int)GameZonesEnum.Hand, GameActionTarget.CurrentPlayer,
            cardIds, _startingHand: true).Execute(battle.State);
        Assert.False(battle.Player.MayStartWith(cardIds, hasFirstTurn, Settings));
    }

    void FillDeck()
    {
        foreach (var copyCount in new[] { 1, 2, 3 })
        {
            // The ids of these fighters are 100, 101 and 102, so the first one serves as the mana coin.
            var cardId = new CardID(battle.DefineFighter(attack: 1, life: 1), _isGold: false);
            for (var i = 0; i < copyCount; i++) battle.Player.CreateCardAndAddToDeck(cardId);
        }
    }

    static CardID[] ToCardIds(int[] ids) => [.. ids.Select(id => new CardID(id, _isGold: false))];
}
