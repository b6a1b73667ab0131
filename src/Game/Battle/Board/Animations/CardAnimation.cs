using Korvu.Engine.Animation;
using Korvu.Engine.Colliders;
using Korvu.Engine.Tweens;
using Korvu.FX;
using Korvu.Game;

namespace Korvu.Cards;

/// <summary>
/// Every visible step of a match. Each is a routine of its own that outlives whoever asked for it; what it touches may vanish meanwhile.
/// </summary>
public static partial class CardAnimation
{
    /// <summary>How many animations run on each object.</summary>
    static readonly Dictionary<SceneObject, int> transformInAnimation = [];

    /// <summary>At the end of each layout of a hand.</summary>
    public static event Action? OnHandRearrangeFinished;

    /// <summary>A played card has landed, or the opponent has taken one out of his hand.</summary>
    public static event Action? OnCardPlayed;

    /// <summary>An attack is over.</summary>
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

    /// <summary>Counts an animation. What is being animated cannot be touched.</summary>
    public static void SetTransformUsed(SceneObject _object)
    {
        transformInAnimation[_object] = TransformBeingUsed(_object) + 1;
        _object.SetTouchable(false);
    }

    public static void TransformFinished(SceneObject _object)
    {
        if (!transformInAnimation.TryGetValue(_object, out var count))
        {
            // One that is gone was forgotten with the first of its animations that ended.
            if (_object.IsAlive())
                Log.Warning("An animation tried to stop but was never played: " + _object.Name);
            return;
        }
        // One that is gone must not be kept alive, nor hold up the others.
        if (!_object.IsAlive())
            transformInAnimation.Remove(_object);
        else
            transformInAnimation[_object] = Math.Max(0, count - 1);
        _object.SetTouchable(true);
    }

    public static void ClearDictionary()
    {
        transformInAnimation.Clear();
        GameplayService.gameplayUIManager?.blockEndTurnButton?.Invoke(false);
    }

    /// <summary>Brings an object and all below it to a layer, -1 for the one on top, and tells where it was.</summary>
    public static int SetLayerRecursively(bool _onTop, SceneObject _gameObject, int _newLayer)
    {
        var before = _gameObject.Layer;
        if (_onTop)
            _gameObject.SetLayer(_newLayer == -1 ? Layers.OnTop : _newLayer);
        return before;
    }

    internal static void SetTouchable(this SceneObject item, bool isTouchable)
    {
        if (item.IsAlive() && item.Get<Collider>() is { } collider)
            collider.Enabled = isTouchable;
    }

    internal static Tween Along(this Tween tween, Curve? curve) => curve is null ? tween : tween.With(curve);

    static Routine Start(IEnumerator steps) => GlobalCoroutine.StartGlobalCoroutine(steps);

    /// <summary>A wait of no time takes no frame.</summary>
    static IEnumerator WaitForSeconds(float _wait)
    {
        var clock = World.Current.Clock;
        for (var time = 0f; time < _wait; time += clock.Delta)
            yield return null;
    }

    static SceneObject? Emit(string name, Vector3 position, Quaternion? rotation = null) =>
        FXService.Instance?.EmitFX(name, position, null, rotation, -1);

    /// <summary>The first child carries what is seen of a card; it rests at the card's place.</summary>
    static void RestFace(SceneObject card, float seconds, Curve? curve)
    {
        if (card.Children.Count > 0)
            card.Children[0].MoveLocalTo(Vector3.Zero, seconds).Along(curve);
    }
}
