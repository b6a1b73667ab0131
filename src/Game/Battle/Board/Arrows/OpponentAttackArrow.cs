using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

static class OpponentAttackArrow
{
    const float GrowSeconds = 0.2f, TotalSeconds = 0.45f, BendDistance = 0.9f, ArrowY = 0.6f;
    const int PointCount = 10;

    public static void HideTargetHighlight(BoardCreature? target) =>
        target.NullIfDestroyed()?.targetSelectedParticle?.SetActive(false);

    /// <summary>The target stays highlighted until <see cref="HideTargetHighlight"/> is called.</summary>
    public static IEnumerator Show(BoardCreature attacker, BoardCreature target)
    {
        var arrow = new SceneObject("Aiming Sign");
        var head = BattleTemplates.ArrowHead.Instantiate(arrow);
        var line = arrow.Add<LineRenderer>(BattleTemplates.StyleArrow);
        line.Count = PointCount;
        attacker.targetWithParticle?.SetActive(true);
        target.targetSelectedParticle?.SetActive(true);
        var (from, to) = (attacker.Object.Position with { Y = ArrowY }, target.Object.Position with { Y = ArrowY });
        var bend = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitY)) * BendDistance;
        DrawArrow(progress: 0.05f);
        Tween.Start(arrow, GrowSeconds, DrawArrow);
        yield return Wait.Seconds(TotalSeconds);
        arrow.NullIfDestroyed()?.Destroy();
        if (attacker.IsAlive())
            attacker.targetWithParticle?.SetActive(false);

        void DrawArrow(float progress)
        {
            for (var i = 0; i < PointCount; i++)
                line[i] = GetPoint(progress * (1 - i / (PointCount - 1f)) * 0.92f);
            head.Position = GetPoint(progress * 0.92f);
            head.LookAt(GetPoint(progress * 0.92f) + (GetPoint(progress * 0.92f) - GetPoint(progress * 0.8f)));
        }

        Vector3 GetPoint(float fraction) => Vector3.Lerp(from, to, fraction) + bend * 4 * fraction * (1 - fraction);
    }
}
