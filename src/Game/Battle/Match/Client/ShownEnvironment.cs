using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>Around the copy that the player sees: what the rules show goes to the battle screen.</summary>
sealed class ShownEnvironment : MatchEnvironment, IMatchEnvironment
{
    // On this copy alone: the device that referees has another one, on which everything happens, too.
    void IMatchEnvironment.UpdateQuestData(QuestTrackedStat trackedValue, int amount) => GameplayService.Account.UpdateQuestData(trackedValue, amount);

    void IMatchEnvironment.EmitFX(string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) =>
        GameplayService.Screen.EmitFX(_fxType, position, parent, rotation, followOffset);

    void IMatchEnvironment.ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) =>
        GameplayService.Screen.ShootProjectileFromCard(shooter, target, card);

    void IMatchEnvironment.OnEffectBegun(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) =>
        GameplayService.Screen.BeginEffect(card, ability, targets);

    void IMatchEnvironment.OnEffectEnded() => GameplayService.Screen.EndEffect();

    void IMatchEnvironment.Death(ICardView view) => GameplayService.Screen.Death(view);
}
