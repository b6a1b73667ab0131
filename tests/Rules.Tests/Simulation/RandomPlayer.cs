using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>Chooses random actions that the rules allow.</summary>
public class RandomPlayer(int id, MatchRandom random)
{
    static readonly Option PowerOption = new(Card: null, Defender: null);

    readonly List<Option> options = [];

    public PlayerAction ChooseAction(GameState state)
    {
        var player = state.players[id];
        var opponent = state.GetOppositePlayer(id)!;
        options.Clear();
        AddPlayOptions(state, player);
        AddAttackOptions(player, opponent);
        if (Rulebook.FindPowerRefusal(state, player) is null)
            options.Add(PowerOption);
        if (options.Count == 0 || random.Next(12) == 0) return new PlayerAction.EndTurn(id);

        var (card, defender) = options[random.Next(options.Count)];
        if (card == null)
            return new PlayerAction.UsePower(id, ChooseTarget(state, player, card: null, player.korvPower!.abilities));
        if (defender == null && player.hand.cards.Contains(card))
        {
            var boardIndex = random.Next(player.board.cards.Count + 1);
            return new PlayerAction.PlayCard(
                id, card.instanceId, boardIndex, ChooseTarget(state, player, card, card.runtimeAbilities));
        }
        return new PlayerAction.Attack(id, card.instanceId, defender?.instanceId);
    }

    void AddPlayOptions(GameState state, PlayerInfo player)
    {
        foreach (var card in player.hand.cards)
            if (Rulebook.FindPlayRefusal(state, card) is null) options.Add(new Option(card, Defender: null));
    }

    void AddAttackOptions(PlayerInfo player, PlayerInfo opponent)
    {
        foreach (var card in player.board.cards) AddAttackOptionsOf(card, opponent);
        foreach (var weapon in player.weapons.cards) AddAttackOptionsOf(weapon, opponent);
    }

    void AddAttackOptionsOf(RuntimeCard attacker, PlayerInfo opponent)
    {
        if (Rulebook.FindAttackRefusal(attacker) is not null) return;
        foreach (var defender in opponent.board.cards)
            if (Rulebook.FindAttackTargetRefusal(attacker, opponent, defender) is null)
                options.Add(new Option(attacker, defender));
        if (Rulebook.FindAttackTargetRefusal(attacker, opponent, defender: null) is null)
            options.Add(new Option(attacker, Defender: null));
    }

    TargetData? ChooseTarget(
        GameState state, PlayerInfo player, RuntimeCard? card, IReadOnlyList<RuntimeAbility> abilities)
    {
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return null;
        var targets = Rulebook.FindTargets(state, player, card, ability);
        var targetCount = targets.availablePlayers.Count + targets.availableCards.Count;
        if (targetCount == 0) return null;
        // Sometimes simulates a target that has already left the board.
        if (random.Next(30) == 0)
            return new TargetData { hasTarget = true, targetPhotonID = player.photonID, cardInstance = -1 };
        var targetIndex = random.Next(targetCount);
        return targetIndex < targets.availablePlayers.Count
            ? TargetData.Hero(targets.availablePlayers[targetIndex])
            : TargetData.Card(targets.availableCards[targetIndex - targets.availablePlayers.Count]);
    }

    /// <param name="Card">Null for the Korvu's power.</param>
    /// <param name="Defender">Null if the card is played or attacks the opponent directly.</param>
    readonly record struct Option(RuntimeCard? Card, RuntimeCard? Defender);
}
