namespace Korvu.Records.Tables;

/// <summary>What the cards of a set can sound like.</summary>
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
