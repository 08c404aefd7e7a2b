using TorchSharp;
using static TorchSharp.torch;

namespace Mochuan.Engine;

/// <summary>Steps along the mean of the latest gradients: for matrices with all its directions made equally long, for other numbers as Adam does.</summary>
sealed class Optimizer(Model model)
{
    const double MatrixRate = 0.02, MatrixDecay = 0.01, MatrixMomentum = 0.95, Rate = 0.003, Momentum = 0.9, SquareMomentum = 0.99;

    readonly Tensor[] parameters = [.. model.Learned];
    readonly Tensor[] means = [.. model.Learned.Select(tensor => zeros_like(tensor).DetachFromDisposeScope())];
    readonly Tensor[] squares = [.. model.Learned.Select(tensor => zeros_like(tensor).DetachFromDisposeScope())];

    public IEnumerable<Tensor> State => means.Concat(squares);

    public int Steps { get; set; }

    /// <summary>False when the gradient is no number: then nothing has changed.</summary>
    /// <param name="rate">A factor for the steps' length, 1 at the most.</param>
    public bool Step(List<Tensor> gradients, double rate)
    {
        using var scope = NewDisposeScope();
        using var fixedNumbers = no_grad();
        var length = Math.Sqrt(gradients.Sum(gradient => (double)gradient.square().sum().item<float>()));
        if (!double.IsFinite(length))
            return false;
        Steps++;
        var shorten = Math.Min(1, 2 / (length + 1e-6));
        for (var i = 0; i < parameters.Length; i++)
        {
            var gradient = gradients[i] * shorten;
            if (IsHidden(i))
            {
                means[i].mul_(MatrixMomentum).add_(gradient);
                var rows = parameters[i].shape[0];
                var step = Even((gradient + means[i] * MatrixMomentum).reshape(rows, -1));
                var scale = Math.Sqrt(Math.Max(1, rows / (double)step.shape[1]));
                parameters[i].mul_(1 - rate * MatrixRate * MatrixDecay).add_(step.reshape(parameters[i].shape), -rate * MatrixRate * scale);
                continue;
            }
            means[i].mul_(Momentum).add_(gradient, 1 - Momentum);
            squares[i].mul_(SquareMomentum).addcmul_(gradient, gradient, 1 - SquareMomentum);
            var size = (squares[i] / (1 - Math.Pow(SquareMomentum, Steps))).sqrt().add(1e-8);
            parameters[i].add_(means[i] / size, -rate * Rate / (1 - Math.Pow(Momentum, Steps)));
        }
        return true;
    }

    /// <summary>The first layer and the answers learn better like single numbers.</summary>
    bool IsHidden(int index) => index > 0 && index < parameters.Length - 6 && parameters[index].dim() > 1;

    /// <summary>Brings all singular values near 1, by five steps of an iteration.</summary>
    static Tensor Even(Tensor matrix)
    {
        var x = matrix / (matrix.norm() + 1e-7);
        for (var i = 0; i < 5; i++)
        {
            var square = x.matmul(x.t());
            x = 3.4445 * x + (-4.7750 * square + 2.0315 * square.matmul(square)).matmul(x);
        }
        return x;
    }
}
