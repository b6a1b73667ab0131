namespace Korvu.Records.Tables;

/// <summary>What a card is made of, for the ear.</summary>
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
