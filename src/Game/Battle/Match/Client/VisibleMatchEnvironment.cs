using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>Connects the rules with the battle screen, for the copy of the match that the player sees.</summary>
sealed class VisibleMatchEnvironment : MatchEnvironment, IMatchEnvironment
{
    void IMatchEnvironment.UpdateQuestData(QuestTrackedStat trackedStat, int amount) =>
        GameplayService.PlayerData.UpdateQuestData(trackedStat, amount);

    void IMatchEnvironment.EmitFX(string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation,
        Vector3 offsetFromParent) =>
        GameplayService.Screen.EmitFX(_fxType, position, parent, rotation, offsetFromParent);

    void IMatchEnvironment.ShootProjectileFromCard(
        Vector3 shooterPosition, Vector3 targetPosition, RuntimeCard card) =>
        GameplayService.Screen.ShootProjectileFromCard(shooterPosition, targetPosition, card);

    void IMatchEnvironment.OnEffectBegun(RuntimeCard? card, RuntimeAbility ability, AvailableTargets targets) =>
        GameplayService.Screen.BeginEffectInHistory(card, ability, targets);

    void IMatchEnvironment.OnEffectEnded() => GameplayService.Screen.EndEffectInHistory();

    void IMatchEnvironment.Death(ICardView view) => GameplayService.Screen.Death(view);
}
