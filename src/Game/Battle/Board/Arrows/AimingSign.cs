using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>Shows whom the opponent is about to attack, with the same arrow and lights as for the player.</summary>
static class AimingSign
{
    /// <summary>The time until the arrow reaches its target, and the time until the blow begins.</summary>
    const float ReachTime = 0.2f, Seconds = 0.45f, Curvature = 0.9f, Height = 0.6f;
    const int Points = 10;

    /// <summary>Turns off the light on the target. It stays on until the blow has landed.</summary>
    public static void ClearTarget(BoardCreature? target) => target.OrNull()?.targetSelectedParticle?.SetActive(false);

    public static IEnumerator Show(BoardCreature attacker, BoardCreature target)
    {
        var sign = new SceneObject("Aiming Sign");
        var head = BattleTemplates.ArrowHead.Instantiate(sign);
        var line = sign.Add<LineRenderer>(BattleTemplates.StyleArrow);
        line.Count = Points;
        attacker.targetWithParticle?.SetActive(true);
        target.targetSelectedParticle?.SetActive(true);
        var (from, to) = (attacker.Object.Position with { Y = Height }, target.Object.Position with { Y = Height });
        var aside = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitY)) * Curvature;
        Draw(0.05f);
        Tween.Of(sign, ReachTime, Draw);
        yield return Wait.Seconds(Seconds);
        sign.OrNull()?.Destroy();
        if (attacker.IsAlive())
            attacker.targetWithParticle?.SetActive(false);

        void Draw(float part)
        {
            // The first point is the tip, as in the player's arrow.
            for (var i = 0; i < Points; i++)
                line[i] = At(part * (1 - i / (Points - 1f)) * 0.92f);
            head.Position = At(part * 0.92f);
            head.LookAt(At(part * 0.92f) + (At(part * 0.92f) - At(part * 0.8f)));
        }

        Vector3 At(float way) => Vector3.Lerp(from, to, way) + aside * 4 * way * (1 - way);
    }
}
