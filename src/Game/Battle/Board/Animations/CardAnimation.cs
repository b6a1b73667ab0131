using Korvu.Engine.Animation;
using Korvu.Engine.Colliders;
using Korvu.Engine.Tweens;
using Korvu.FX;
using Korvu.Game;

namespace Korvu.Cards;

/// <summary>
/// Animates cards and fighters. They can be destroyed at any time, so an animation checks after each wait whether its
/// object still exists.
/// </summary>
public static partial class CardAnimation
{
    /// <summary>The number of running animations for each object.</summary>
    static readonly Dictionary<SceneObject, int> transformInAnimation = [];

    public static event Action? OnHandRearrangeFinished;

    /// <summary>Raised when a card has left a hand and the player has had time to see it.</summary>
    public static event Action? OnCardPlayed;

    /// <summary>Raised when an attack has ended.</summary>
    public static event Action? OnAttacking;

    static CardAnimator Settings => GameplayService.cardAnimationSettings;

    static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    static GameState State => GameplayService.gameState;

    public static int TransformBeingUsed(SceneObject _object) => transformInAnimation.GetValueOrDefault(_object);

    public static bool AnyTransformBeingUsed()
    {
        foreach (var count in transformInAnimation.Values)
            if (count > 0)
                return true;
        return false;
    }

    /// <summary>The player cannot touch the object until <see cref="TransformFinished"/> is called.</summary>
    public static void SetTransformUsed(SceneObject _object)
    {
        transformInAnimation[_object] = TransformBeingUsed(_object) + 1;
        _object.SetTouchable(false);
    }

    public static void TransformFinished(SceneObject _object)
    {
        if (!_object.IsAlive())
        {
            transformInAnimation.Remove(_object);
            return;
        }
        if (!transformInAnimation.TryGetValue(_object, out var count))
        {
            Log.Warning("An animation tried to stop but was never played: " + _object.Name);
            return;
        }
        transformInAnimation[_object] = Math.Max(0, count - 1);
        _object.SetTouchable(true);
    }

    /// <summary>Forgets all running animations, and unblocks the "End turn" button.</summary>
    public static void ClearDictionary()
    {
        transformInAnimation.Clear();
        GameplayService.gameplayUIManager?.blockEndTurnButton?.Invoke(false);
    }

    /// <summary>Returns the previous layer of the object.</summary>
    /// <param name="_newLayer">The new layer, or -1 for the topmost one.</param>
    public static int SetLayerRecursively(bool _onTop, SceneObject _gameObject, int _newLayer)
    {
        var previousLayer = _gameObject.Layer;
        if (_onTop)
            _gameObject.SetLayerWithChildren(_newLayer == -1 ? Layers.OnTop : _newLayer);
        return previousLayer;
    }

    internal static void SetTouchable(this SceneObject sceneObject, bool isTouchable)
    {
        if (sceneObject.IsAlive() && sceneObject.Get<Collider>() is { } collider)
            collider.Enabled = isTouchable;
    }

    internal static Tween WithCurve(this Tween tween, Curve? curve) => curve is null ? tween : tween.WithEase(curve);

    static Routine Start(IEnumerator steps) => GlobalCoroutine.StartGlobalCoroutine(steps);

    static IEnumerator WaitForSeconds(float seconds)
    {
        var clock = World.Current.Clock;
        for (var elapsed = 0f; elapsed < seconds; elapsed += clock.Delta)
            yield return null;
    }

    static SceneObject? EmitAt(string fxName, Vector3 position, Quaternion? rotation = null) =>
        FXService.Instance?.EmitFX(fxName, position, _transform: null, rotation, _aliveTime: -1);

    static void ResetFaceOffset(SceneObject card, float seconds, Curve? curve)
    {
        if (card.Children.Count > 0)
            card.Children[0].MoveLocalTo(Vector3.Zero, seconds).WithCurve(curve);
    }
}
