/*
 * Fly is a coroutine with three steps: it adds coins to the root canvas at the centre of this
 * object, lets them burst outwards in a ring, then pulls them to the target and destroys them. The
 * list of coins is shared with OnDisable, which removes them when the flight is cut short.
 */
namespace Korvu.Game.UI.Widgets;

/// <summary>Lets Zozove coins fly from one object to another.</summary>
public sealed class CoinFlight : Component
{
    /// <summary>
    /// In canvas units per second. The speed falls evenly to zero during the burst, so in 0.1
    /// seconds a coin travels about 31 units.
    /// </summary>
    const float BurstSpeed = 620;

    const float SecondsUntilFullPull = 2;

    readonly List<(SceneObject Coin, Vector3 Velocity)> coins = [];

    /// <summary>How long the coins fly apart before they fly to the target.</summary>
    public float BurstSeconds { get; set; } = 0.1f;

    public float TotalSeconds { get; set; } = 2;

    /// <summary>Called in every frame while the coins fly to the target.</summary>
    public Action? OnFlightFrame { get; set; }

    public IEnumerator Fly(SceneObject target, int count = 5)
    {
        var canvas = Object.GetInParents<Canvas>()!.Root.Object;
        for (var i = 0; i < count; i++)
        {
            var coin = canvas.AddCoin();
            coin.Area.SizeDelta = new(64, 64);
            coin.Object.Position = RectTransform.Of(Object).WorldCenter;
            // The half step puts five coins at 36, 108, 180, 252 and 324 degrees.
            var angle = (i + 0.5f) / count * MathF.Tau;
            var direction = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
            coins.Add((coin.Object, direction * BurstSpeed * canvas.LocalScale.X));
        }
        // Read once, so a target that moves later is not followed.
        var targetPosition = RectTransform.Of(target).WorldCenter;
        for (var elapsed = 0f; elapsed < BurstSeconds; elapsed += Time.Delta)
        {
            foreach (var (coin, velocity) in coins)
                coin.Position += velocity * (1 - Math.Clamp(elapsed / BurstSeconds, 0, 1)) * Time.Delta;
            yield return null;
        }
        for (var elapsed = BurstSeconds; elapsed < TotalSeconds; elapsed += Time.Delta)
        {
            // Grows with the square of the time: 0.25 after 1 second, 1 after 2. It works on the
            // current position in each frame, so the steps add up.
            var pull = Math.Clamp(MathF.Pow(elapsed / SecondsUntilFullPull, 2), 0, 1);
            foreach (var (coin, _) in coins)
                coin.Position = Vector3.Lerp(coin.Position, targetPosition, pull);
            OnFlightFrame?.Invoke();
            yield return null;
        }
        DestroyCoins();
    }

    protected override void OnDisable() => DestroyCoins();

    void DestroyCoins()
    {
        foreach (var (coin, _) in coins)
            coin.Destroy();
        coins.Clear();
    }
}
