namespace Korvu.Records.Tables;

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
