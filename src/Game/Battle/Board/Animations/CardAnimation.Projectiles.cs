using Korvu.Engine.Tweens;

namespace Korvu.Cards;

// Projectiles of abilities.
public static partial class CardAnimation
{
    const float FlightTime = 0.3f;

    public static void ShootProjectileFromCard(Vector3 shooterPosition, Vector3 targetPosition, RuntimeCard card) =>
        GenericProjectile(shooterPosition, targetPosition, card.cardId.id switch
        {
            142 or 469 => "FX_Generic_Projectile_Lightning",
            173 => "FX_Generic_Projectile_Raven",
            200 or 240 => "FX_Generic_Projectile_Fire",
            209 or 221 or 226 or 453 => "FX_Bullet_Projectile",
            _ => "FX_Generic_Projectile",
        });

    public static void GenericProjectile(Vector3 shooterPosition, Vector3 targetPosition, string fxName)
    {
        Start(Steps());

        IEnumerator Steps()
        {
            if (Emit(fxName, shooterPosition) is not { } projectile)
                yield break;
            projectile.LookAt(targetPosition);
            projectile.MoveTo(targetPosition, FlightTime);
            yield return WaitForSeconds(FlightTime);
            Emit("FX_Attack_Slice_Impact", targetPosition);
            if (projectile.IsAlive())
                projectile.SetActive(false);
        }
    }

    /// <summary>Turns an object towards a position.</summary>
    internal static void LookAt(this SceneObject item, Vector3 place)
    {
        var way = place - item.Position;
        if (way.LengthSquared() < 1e-6f)
            return;
        way = Vector3.Normalize(way);
        item.Rotation =
            Angles.ToRotation(new(-MathF.Asin(way.Y) * 180 / MathF.PI, MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, 0));
    }
}
