using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>
/// Connects the rules with the battle screen. It belongs to the copy of the match that the player sees, not to the
/// referee's copy.
/// </summary>
sealed class VisibleMatchEnvironment : MatchEnvironment, IMatchEnvironment
{
    // Only this copy counts the progress in quests. The referee's copy would count the same actions again.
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
