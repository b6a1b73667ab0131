using Korvu.Engine.Animation;
using Korvu.Game.Creatures.Assembly;

namespace Korvu.Game.Creatures;

/// <summary>Draws a Korvu into a texture.</summary>
public sealed class RT_KorvuRender3D : Component
{
    public Camera renderCamera = null!;
    public KorvuBuilderController korvuBuilderController = null!;
    public Animator animator = null!;

    /// <summary>Draws the Korvu in every frame until the camera is disabled.</summary>
    public void SetupKorvuRender(RenderTexture texture, Korvu_LocalData look)
    {
        renderCamera.Target = texture;
        korvuBuilderController.BuildFullKorvu(look, force: false);
    }

    public async Task StaticRender(RenderTexture texture, Korvu_LocalData look)
    {
        renderCamera.Target = texture;
        await World.MainThread.Delay(0.002);
        korvuBuilderController.BuildFullKorvu(look, force: false);
        // The high speed completes running animation transitions before the Korvu is drawn.
        animator.Speed = 100;
        await World.MainThread.Delay(0.075);
        // At the start of the idle animation, the eyes are open.
        animator.Play(KorvuAnimationController.BasicIdleState);
        animator.Advance(seconds: 0);
        renderCamera.Enabled = false;
        renderCamera.Render();
    }
}
