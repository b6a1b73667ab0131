using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>Picks random actions among those that its own copy of the match allows.</summary>
public class RandomPlayer(int id, MatchRandom random)
{
    readonly List<Option> options = [];

    public MatchAction Choose(GameState state)
    {
        var own = state.players[id];
        var enemy = state.GetOppositePlayer(id)!;
        options.Clear();
        AddPlays(state, own);
        AddAttacks(own, enemy);
        if (Rulebook.CheckUsePower(state, own) is null)
            options.Add(new Option(null, null));
        if (options.Count == 0 || random.Next(12) == 0) return new MatchAction.EndTurn(id);

        var (card, attacked) = options[random.Next(options.Count)];
        if (card == null)
            return new MatchAction.UsePower(id, ChooseTarget(state, own, null, own.korvPower!.abilities));
        if (attacked == null && own.hand.cards.Contains(card))
        {
            var position = random.Next(own.board.cards.Count + 1);
            return new MatchAction.PlayCard(
                id, card.instanceId, position, ChooseTarget(state, own, card, card.runtimeAbilities));
        }
        return new MatchAction.Attack(id, card.instanceId, attacked?.instanceId);
    }

    void AddPlays(GameState state, PlayerInfo own)
    {
        foreach (var card in own.hand.cards)
            if (Rulebook.CheckPlay(state, card) is null) options.Add(new Option(card, null));
    }

    void AddAttacks(PlayerInfo own, PlayerInfo enemy)
    {
        foreach (var card in own.board.cards) AddAttacksWith(card, enemy);
        foreach (var weapon in own.weapons.cards) AddAttacksWith(weapon, enemy);
    }

    void AddAttacksWith(RuntimeCard card, PlayerInfo enemy)
    {
        if (Rulebook.CheckAttack(card) is not null) return;
        foreach (var defender in enemy.board.cards)
            if (Rulebook.CheckAttackTarget(card, enemy, defender) is null) options.Add(new Option(card, defender));
        if (Rulebook.CheckAttackTarget(card, enemy, null) is null) options.Add(new Option(card, null));
    }

    TargetData? ChooseTarget(
        GameState state, PlayerInfo own, RuntimeCard? card, IReadOnlyList<RuntimeAbility> abilities)
    {
        if (abilities.FirstOrDefault(Effect.IsTargetingRequired) is not { } ability) return null;
        var targets = Rulebook.FindTargets(state, own, card, ability);
        var count = targets.availablePlayers.Count + targets.availableCards.Count;
        if (count == 0) return null;
        // Sometimes the target has left the board meanwhile.
        if (random.Next(30) == 0)
            return new TargetData { hasTarget = true, targetPhotonID = own.photonID, cardInstance = -1 };
        var index = random.Next(count);
        return index < targets.availablePlayers.Count
            ? TargetData.Hero(targets.availablePlayers[index])
            : TargetData.Card(targets.availableCards[index - targets.availablePlayers.Count]);
    }

    /// <param name="card">The card to play or to attack with. Null stands for the power of the creature.</param>
    /// <param name="attacked">The fighter to attack. Null stands for the hero.</param>
    readonly record struct Option(RuntimeCard? card, RuntimeCard? attacked);
}
