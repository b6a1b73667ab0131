using System.Numerics;

namespace Korvu.Authoring.Sounds.Signal;

static class Fourier
{
    /// <summary>Transforms an array in place. Its length must be a power of two.</summary>
    public static void Transform(Complex[] a)
    {
        var n = a.Length;
        for (int i = 1, j = 0; i < n; i++)
        {
            var bit = n >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
                (a[i], a[j]) = (a[j], a[i]);
        }
        for (var length = 2; length <= n; length <<= 1)
        {
            var half = length / 2;
            var turns = new Complex[half];
            for (var k = 0; k < half; k++)
                turns[k] = Complex.FromPolarCoordinates(1, -2 * Math.PI * k / length);
            for (var i = 0; i < n; i += length)
                for (var k = 0; k < half; k++)
                {
                    Complex even = a[i + k], odd = a[i + k + half] * turns[k];
                    a[i + k] = even + odd;
                    a[i + k + half] = even - odd;
                }
        }
    }
}
