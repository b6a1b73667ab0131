/*
 * Sends an effect from one point to another and shows an impact on arrival.
 * ShootProjectileFromCard picks the effect by card id, and GenericProjectile emits it, turns it
 * with LookAt and moves it.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Cards;

public static partial class CardAnimation
{
    /// <summary>
    /// The time is fixed, so speed grows with distance: 3 units are crossed at 10 units a second.
    /// </summary>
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
            // Without a projectile there is no impact either.
            if (EmitAt(fxName, shooterPosition) is not { } projectile)
                yield break;
            projectile.LookAt(targetPosition);
            projectile.MoveTo(targetPosition, FlightTime);
            yield return WaitForSeconds(FlightTime);
            EmitAt("FX_Attack_Slice_Impact", targetPosition);
            if (projectile.IsAlive())
                projectile.SetActive(false);
        }
    }

    internal static void LookAt(this SceneObject source, Vector3 target)
    {
        var direction = target - source.Position;
        // Normalizing a zero vector would give NaN, so at nearly the same point the rotation is
        // kept.
        if (direction.LengthSquared() < 1e-6f)
            return;
        direction = Vector3.Normalize(direction);
        // A target straight along +X gives pitch 0 and yaw 90; one straight above gives pitch -90.
        source.Rotation =
            Angles.ToRotation(new(-MathF.Asin(direction.Y) * 180 / MathF.PI,
                MathF.Atan2(direction.X, direction.Z) * 180 / MathF.PI, 0));
    }
}
