using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>A player who chooses random actions among those that the rules allow.</summary>
/// <param name="id">His network id.</param>
public class RandomPlayer(int id, MatchRandom random)
{
    static readonly Option PowerOption = new(null, null);

    readonly List<Option> options = [];

    public MatchAction ChooseAction(GameState state)
    {
        var player = state.players[id];
        var opponent = state.GetOppositePlayer(id)!;
        options.Clear();
        AddPlayableCards(state, player);
        AddAttacks(player, opponent);
        if (Rulebook.FindPowerRefusal(state, player) is null)
            options.Add(PowerOption);
        if (options.Count == 0 || random.Next(12) == 0) return new MatchAction.EndTurn(id);

        var (card, defender) = options[random.Next(options.Count)];
        if (card == null)
            return new MatchAction.UsePower(id, ChooseTarget(state, player, null, player.korvPower!.abilities));
        if (defender == null && player.hand.cards.Contains(card))
        {
            var position = random.Next(player.board.cards.Count + 1);
            return new MatchAction.PlayCard(
                id, card.instanceId, position, ChooseTarget(state, player, card, card.runtimeAbilities));
        }
        return new MatchAction.Attack(id, card.instanceId, defender?.instanceId);
    }

    void AddPlayableCards(GameState state, PlayerInfo player)
    {
        foreach (var card in player.hand.cards)
            if (Rulebook.FindPlayRefusal(state, card) is null) options.Add(new Option(card, null));
    }

    void AddAttacks(PlayerInfo player, PlayerInfo opponent)
    {
        foreach (var card in player.board.cards) AddAttacksWith(card, opponent);
        foreach (var weapon in player.weapons.cards) AddAttacksWith(weapon, opponent);
    }

    void AddAttacksWith(RuntimeCard card, PlayerInfo opponent)
    {
        if (Rulebook.FindAttackRefusal(card) is not null) return;
        foreach (var defender in opponent.board.cards)
            if (Rulebook.FindAttackTargetRefusal(card, opponent, defender) is null)
                options.Add(new Option(card, defender));
        if (Rulebook.FindAttackTargetRefusal(card, opponent, null) is null) options.Add(new Option(card, null));
    }

    TargetData? ChooseTarget(
        GameState state, PlayerInfo player, RuntimeCard? card, IReadOnlyList<RuntimeAbility> abilities)
    {
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return null;
        var targets = Rulebook.FindTargets(state, player, card, ability);
        var count = targets.availablePlayers.Count + targets.availableCards.Count;
        if (count == 0) return null;
        // Sometimes chooses a card that does not exist, as if the target had left the board in the meantime.
        if (random.Next(30) == 0)
            return new TargetData { hasTarget = true, targetPhotonID = player.photonID, cardInstance = -1 };
        var index = random.Next(count);
        return index < targets.availablePlayers.Count
            ? TargetData.Hero(targets.availablePlayers[index])
            : TargetData.Card(targets.availableCards[index - targets.availablePlayers.Count]);
    }

    /// <param name="card">The card to play or to attack with. Null stands for the power of the creature.</param>
    /// <param name="defender">The fighter to attack. Null if the card attacks the hero or is played.</param>
    readonly record struct Option(RuntimeCard? card, RuntimeCard? defender);
}
