namespace Korvu.Records.Tables;

/// <summary>The kinds of sounds that cards make.</summary>
public enum CardSound
{
    Paw,
    Claw,
    Wood,
    Blade,
    Metal,
    Fire,
    Ice,
    Water,
    Stone,
    Spark,
    Magic,
    Leaf,
    Sweet,
    Wind,
    Cloth,
    Shadow,
    Coin,
    Music,
}
