namespace Korvu.Records.Tables;

/// <summary>What a card sounds like when it is played and when it attacks.</summary>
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
