using Korvu.Cam;
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.Environment;
using Korvu.FX;

namespace Korvu.Cards;

/// <summary>
/// The entrance of a legendary fighter: the table gets dark, and the fighter is shown in a large size before it drops
/// onto the board.
/// </summary>
static class LegendaryEntrance
{
    const float RiseTime = 0.42f, HoldTime = 0.5f, DropTime = 0.15f, EnlargedScale = 1.5f;
    const int CheerStrength = 8;

    public static bool IsLegendary(RuntimeCard card) =>
        CardService.instance.GetRequiredUICardData(card.cardId).Rarity?.rarityType == CardRarityEnum.Legendary;

    /// <summary>Moves only the visible part of the fighter. The fighter itself stays in the row.</summary>
    public static IEnumerator Play(BoardCreature fighter)
    {
        var body = fighter.cardRender.Object;
        var scale = body.LocalScale;
        // On the screen, there is less space above the opponent's row.
        var z = fighter.ownerPlayer == GameplayService.gameState.currentPlayer ? 1.1f : -0.2f;
        var dimmer = TableDimmer.Begin();
        fighter.SetDrawingOrder(DrawingOrder.Effects + 3);

        body.LocalScale = scale * 0.3f;
        body.ScaleTo(scale * EnlargedScale, RiseTime).WithEase(Ease.OutBack);
        body.MoveLocalTo(new(0, 0.5f, z), RiseTime);
        var glow = new SceneObject("Glory", fighter.Object) { LocalPosition = new(0, 0.4f, z) };
        AddParticles(glow, FXLayers.Flash(8, "#FFC85A", RiseTime + HoldTime + 0.2f));
        AddParticles(glow, FXLayers.PopUp(FXPictures.Rays, 6.4f, RiseTime + HoldTime, "#FFE08A")
            .With(rays => (rays.Spin, rays.Glow) = (40, 0.7f)));
        AddParticles(glow, FXLayers.Sparks(40, 9, 0.16f, ["#FFF6C8", "#FFD36B", "#FF9A48"], 0.9f, RiseTime * 0.6f));
        yield return Wait.Seconds(RiseTime + HoldTime);

        if (body.IsAlive())
        {
            body.ScaleTo(scale, DropTime).WithEase(Ease.InQuad);
            body.MoveLocalTo(Vector3.Zero, DropTime).WithEase(Ease.InQuad);
        }
        yield return Wait.Seconds(DropTime);
        dimmer.End();
        glow.NullIfDestroyed()?.Destroy();
        if (!fighter.IsAlive())
            yield break;
        fighter.MoveToRowLayer();
        FXService.Instance?.EmitFX("FX_Card_Dissolve_Fighter", fighter.Object.Position, null, null, -1);
        Camera_Shake.Instance?.Play(0.4f, 0.34f, 26, 60, snapping: false, fadeOut: true);
        EnvironmentManager.Instance?.environmentArena?.spectators.NullIfDestroyed()?.Cheer(CheerStrength);
    }

    static void AddParticles(SceneObject parent, Action<ParticleSystem> setUp) =>
        new SceneObject("Light", parent).Add<ParticleSystem>(particles =>
        {
            setUp(particles);
            (particles.Order, particles.MovesWithObject) = (DrawingOrder.Effects + 2, true);
        });
}
