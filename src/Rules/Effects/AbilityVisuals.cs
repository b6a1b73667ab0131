using System.Numerics;

namespace Korvu;

/// <summary>Shows the effects of abilities on the screen, if the match has one.</summary>
static class AbilityVisuals
{
    public static void ShowEffect(this RuntimeCard card, string fxName)
    {
        if (card.ownerPlayer?.GetBoardCreature(card.instanceId) is { } view)
            card.environment.EmitFX(fxName, view.position, view, view.rotation, Vector3.Zero);
    }

    public static void ShowEffect(this PlayerInfo hero, string fxName)
    {
        if (hero.avatar is { } avatar)
            hero.environment.EmitFX(fxName, avatar.position, avatar, Quaternion.Identity, Vector3.Zero);
    }

    public static void ShowShotAt(this RuntimeCard source, RuntimeCard target) =>
        source.ShowShot(source.GetShotOrigin(), target.ownerPlayer?.GetBoardCreature(target.instanceId));

    public static void ShowShotAt(this RuntimeCard source, PlayerInfo hero) =>
        source.ShowShot(source.GetShotOrigin(), hero.avatar);

    static void ShowShot(this RuntimeCard source, Vector3 origin, IBoardCreature? target)
    {
        if (origin != Vector3.Zero && target != null)
            source.environment.ShootProjectileFromCard(origin, target.position, source);
    }

    static Vector3 GetShotOrigin(this RuntimeCard source) => source.cardType == CardTypesEnum.Fighter
        ? source.ownerPlayer!.GetBoardCreature(source.instanceId)?.position ?? Vector3.Zero
        : source.ownerPlayer!.lastSpellCardPosition;
}
