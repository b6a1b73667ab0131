using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>
/// The environment of the visible copy of the match. It forwards everything that the rules show to the battle screen.
/// </summary>
sealed class ShownEnvironment : MatchEnvironment, IMatchEnvironment
{
    // Quests only count on this copy. On the referee's device, the same actions also happen on a second copy.
    void IMatchEnvironment.UpdateQuestData(QuestTrackedStat trackedValue, int amount) =>
        GameplayService.Account.UpdateQuestData(trackedValue, amount);

    void IMatchEnvironment.EmitFX(string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation,
        Vector3 followOffset) =>
        GameplayService.Screen.EmitFX(_fxType, position, parent, rotation, followOffset);

    void IMatchEnvironment.ShootProjectileFromCard(Vector3 shooter, Vector3 target, RuntimeCard card) =>
        GameplayService.Screen.ShootProjectileFromCard(shooter, target, card);

    void IMatchEnvironment.OnEffectBegun(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) =>
        GameplayService.Screen.BeginEffect(card, ability, targets);

    void IMatchEnvironment.OnEffectEnded() => GameplayService.Screen.EndEffect();

    void IMatchEnvironment.Death(ICardView view) => GameplayService.Screen.Death(view);
}
