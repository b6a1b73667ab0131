/*
 * Renders the Korvu of both players with a camera of their own into a texture that other UI can
 * show. Template sets up the camera, the light and two Korvu, and connects them to the manager. On
 * an instance, Show dresses the two Korvu, and PlayPreBattleAnimations then runs as a coroutine to
 * make them pose. The texture belongs to the manager and is disposed of with it.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>Draws the Korvu of both players into <see cref="Picture"/>.</summary>
public sealed class UI_PreBattle_RTManager : Component
{
    const int Width = 1600, Height = 900, Layer = (int)KorvuLayerMasks.KorvuRender;

    public KorvuController playerKorvuController = null!, opponentKorvuController = null!;

    public float delayPreBattleAnimation = 0.45f;

    public RenderTexture Picture { get; } = new("Versus", Width, Height) { UsesCanvasUnits = true, HasMipmaps = false };

    /// <summary>
    /// The camera draws only the layer on which the Korvu are created, and its clear background
    /// leaves the rest of the picture transparent.
    /// </summary>
    public static Template Template { get; } = new("Versus Creatures", root =>
    {
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.26f, -7.2f), LocalAngles = new(-1.6f, 0, 0),
        }.Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (20.6f, 1u << Layer, Color.Clear, Color.Clear);
        camera.Lighting = new()
        {
            ShadeColor = new(0.7f, 0.48f, 0.66f), RimColor = new(0.9f, 0.66f, 0.3f),
            TowardsLight = Vector3.Normalize(new(-0.5f, 0.7f, -0.6f)),
            ShadowAreaCenter = new(0, 0.8f, 0), ShadowAreaRadius = 3,
        };
        root.Add<UI_PreBattle_RTManager>(manager =>
        {
            (manager.playerKorvuController, manager.opponentKorvuController) =
                (AddKorvu(-1.06f, -32), AddKorvu(1.06f, 32));
            camera.Target = manager.Picture;
        });

        // The angle is added to a half turn, so the two stand at 148 and 212 degrees, mirrored
        // around 180.
        KorvuController AddKorvu(float x, float angle)
        {
            var korvu = KorvuModel.CreateTemplate(KorvuAreas.PreBattle, KorvuLayerMasks.KorvuRender)
                .Instantiate<KorvuController>(root);
            (korvu.Object.LocalPosition, korvu.Object.LocalAngles) = (new(x, 0, 0), new(0, 180 + angle, 0));
            return korvu;
        }
    });

    /// <summary>
    /// Returns before the Korvu are complete, since both builds run on unawaited. Null hides that
    /// player's Korvu.
    /// </summary>
    public void Show(Korvu_LocalData? player, Korvu_LocalData? opponent)
    {
        BuildKorvu(playerKorvuController, player).Forget();
        BuildKorvu(opponentKorvuController, opponent).Forget();
    }

    public IEnumerator PlayPreBattleAnimations()
    {
        yield return Wait.Seconds(delayPreBattleAnimation);
        playerKorvuController.korvuAnimationController.PlayAnimation(KorvuAnimationType.PreBattle,
            subState: 0, uniqueSubState: true);
        opponentKorvuController.korvuAnimationController.PlayAnimation(KorvuAnimationType.PreBattle,
            subState: 1, uniqueSubState: true);
        // The match's UI receives the same numbers as the sub-states played above, so both sides
        // agree on the poses. Without a running match there is nothing to tell.
        if (GameplayService.HasInstance && GameplayService.gameplayUIManager is { } matchUI)
            (matchUI.playerStartingPose, matchUI.opponentStartingPose) = (0, 1);
    }

    protected override void OnDestroy() => Picture.Dispose();

    static async Task BuildKorvu(KorvuController korvu, Korvu_LocalData? look)
    {
        korvu.Object.SetActive(look is not null);
        if (look is null)
            return;
        // The screen may be closed while the meshes are being prepared, hence the check that the
        // Korvu still exists before it is built.
        await TraitMeshes.PrepareFor(look);
        if (korvu.IsAlive())
            korvu.KorvuBuilderManager.BuildFullKorvu(look, force: false);
    }
}
