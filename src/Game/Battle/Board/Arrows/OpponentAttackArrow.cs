using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>
/// Shows which target the opponent is about to attack, with the same arrow and lights as for the player.
/// </summary>
static class OpponentAttackArrow
{
    const float ArrowTime = 0.2f, ShowTime = 0.45f, Curvature = 0.9f, Height = 0.6f;
    const int Points = 10;

    /// <summary>Turns off the light on the target. The light stays on until the attack has hit.</summary>
    public static void ClearTarget(BoardCreature? target) => target.OrNull()?.targetSelectedParticle?.SetActive(false);

    public static IEnumerator Show(BoardCreature attacker, BoardCreature target)
    {
        var arrow = new SceneObject("Aiming Sign");
        var head = BattleTemplates.ArrowHead.Instantiate(arrow);
        var line = arrow.Add<LineRenderer>(BattleTemplates.StyleArrow);
        line.Count = Points;
        attacker.targetWithParticle?.SetActive(true);
        target.targetSelectedParticle?.SetActive(true);
        var (from, to) = (attacker.Object.Position with { Y = Height }, target.Object.Position with { Y = Height });
        var bend = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitY)) * Curvature;
        Draw(0.05f);
        Tween.Of(arrow, ArrowTime, Draw);
        yield return Wait.Seconds(ShowTime);
        arrow.OrNull()?.Destroy();
        if (attacker.IsAlive())
            attacker.targetWithParticle?.SetActive(false);

        void Draw(float progress)
        {
            // The first point is the tip, as in the player's arrow.
            for (var i = 0; i < Points; i++)
                line[i] = GetPoint(progress * (1 - i / (Points - 1f)) * 0.92f);
            head.Position = GetPoint(progress * 0.92f);
            head.LookAt(GetPoint(progress * 0.92f) + (GetPoint(progress * 0.92f) - GetPoint(progress * 0.8f)));
        }

        Vector3 GetPoint(float progress) => Vector3.Lerp(from, to, progress) + bend * 4 * progress * (1 - progress);
    }
}
