/*
 * Moves or animates a player's Korvu during the match and completes when the movement or animation
 * ends. Both steps reach the Korvu through the avatar of the chosen player.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Creatures;
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>Moves a player's Korvu in front of the camera or back onto its plinth.</summary>
public sealed class MoveKavomariInstruction : MatchInstruction
{
    const float distanceFromCamera = 10;

    /// <summary>How many world units the Korvu's feet are below the middle of the screen.</summary>
    const float heightOffset = 0.45f;

    public KavomariPosition targetKavomariPosition;
    public TargetPlayer targetPlayer;
    public float animationDuration = 1;

    public enum KavomariPosition { CenterScreen = 0, Plinth = 1 }

    protected override void Begin()
    {
        var korvu = ((PlayerAvatar)Match.GetClientPlayer(targetPlayer).avatar!).korvuController.Object;
        if (targetKavomariPosition == KavomariPosition.Plinth)
        {
            // Local zero and identity put the Korvu back at the origin of its parent. Both tweens
            // last equally long, so the end of the movement alone completes the step.
            korvu.RotateLocalTo(Quaternion.Identity, animationDuration);
            korvu.MoveLocalTo(Vector3.Zero, animationDuration).Then(CompleteInstruction);
            return;
        }
        var camera = Match.environmentCamera!.Object;
        // With the camera at (0, 2, 0), looking along +Z with +Y up, the target is (0, 1.55, 10).
        var targetPosition = camera.Position + camera.Forward * distanceFromCamera - camera.Up * heightOffset;
        korvu.RotateTo(GetRotationFacing(camera), animationDuration);
        korvu.MoveTo(targetPosition, animationDuration).Then(CompleteInstruction);
    }

    static Quaternion GetRotationFacing(SceneObject camera)
    {
        // The Korvu's front is the reverse of the camera's view, so it looks at the player. The
        // rows of the matrix are the Korvu's axes in world space. For a camera looking along +Z
        // with +Y up, front is (0, 0, -1) and right is (-1, 0, 0), a half turn about Y.
        var (up, front) = (camera.Up, -camera.Forward);
        var right = Vector3.Cross(up, front);
        return Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0,
            up.X, up.Y, up.Z, 0,
            front.X, front.Y, front.Z, 0,
            0, 0, 0, 1));
    }
}

public sealed class PlayKavomariAnimationInstruction : MatchInstruction
{
    public TargetPlayer targetPlayer;
    public KorvuAnimationType animation;

    KorvuAnimationController animationController = null!;

    protected override void Begin()
    {
        animationController =
            ((PlayerAvatar)Match.GetClientPlayer(targetPlayer).avatar!).korvuController.korvuAnimationController;
        animationController.PlayAnimation(animation, subState: 0, uniqueSubState: true);
        // Subscribed after PlayAnimation, so a change to Idle raised during that call does not end
        // the step.
        animationController.OnStateChanged += OnStateChanged;
    }

    void OnStateChanged(KorvuAnimationType type, int subState, KorvuAreas area)
    {
        // Returning to Idle means that the animation is over. Other changes are ignored.
        if (type != KorvuAnimationType.Idle)
            return;
        animationController.OnStateChanged -= OnStateChanged;
        CompleteInstruction();
    }
}
